/*
 * Checks how text becomes placed letters: where lines break, which size is chosen, where the text
 * stands in its box and which tags count. The tests fill a TextStyle, let Fonts::Shape lay out a
 * string in a box and look at the line count, size or vertices that come back. Fonts::Measure
 * gives widths in the same style, so wrapping limits follow the font.
 */
#include "engine/drawing/Font.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

namespace {
	// Starts inside out, so that the first vertex sets both corners.
	struct Box {
		Vector2 low{1e9f, 1e9f};
		Vector2 high{-1e9f, -1e9f};
	};

	// What the letters cover, in units from the lower left corner of the text's box.
	Box GetInk(const TextShape& shape) {
		Box ink;
		for (const auto& piece : shape.pieces) {
			for (const Vertex& vertex : piece.vertices) {
				ink.low = {std::min(ink.low.x, vertex.position.x), std::min(ink.low.y, vertex.position.y)};
				ink.high = {std::max(ink.high.x, vertex.position.x), std::max(ink.high.y, vertex.position.y)};
			}
		}
		return ink;
	}
	size_t CountLetters(const TextShape& shape) {
		size_t vertices = 0;
		for (const auto& piece : shape.pieces) {
			vertices += piece.vertices.size();
		}
		// A letter is a quad of four vertices.
		return vertices / 4;
	}
}

TEST(FontTest, WrapsBetweenWords) {
	TextStyle style;
	style.size = 20;
	float word = Fonts::Measure("kitchen", style).x;
	struct Case {
		const char* text;
		float width;
		int lines;
	};
	// Width 0 sets no limit. At 1.5 words one fits in a line, at 2.4 two do with their space, and
	// a word that is too long is broken inside.
	for (const Case& each : {Case{"kitchen kitchen kitchen", 0, 1}, {"kitchen kitchen kitchen", word * 1.5f, 3}, {"kitchen kitchen kitchen", word * 2.4f, 2},
			{"kitchen\n\nkitchen", 0, 3}, {"kitchenkitchen", word * 1.1f, 2}, {"", 50, 1}}) {
		TextShape shape = Fonts::Shape(each.text, style, {each.width, 200}, 1);
		// Empty text may count as no line or as one.
		EXPECT_EQ(std::max(shape.lineCount, 1), each.lines) << each.text << " in " << each.width;
		if (each.width > 0) {
			EXPECT_LE(shape.size.x, each.width * 1.001f);
		}
	}
	style.wraps = false;
	EXPECT_EQ(Fonts::Shape("kitchen kitchen", style, {10, 200}, 1).lineCount, 1);
}

TEST(FontTest, LeavesNoWordAlone) {
	TextStyle style;
	// Exactly the room for all but the last word, so plain filling would leave "you" alone in the
	// second line. Rich text breaks earlier, which makes its widest line clearly narrower; typed
	// text keeps the full first line.
	const float width = Fonts::Measure("Your guests look forward to seeing", style).x;
	for (bool isTyped : {false, true}) {
		style.isRich = !isTyped;
		const TextShape shape = Fonts::Shape("Your guests look forward to seeing you", style, {width, 200}, 1);
		EXPECT_EQ(shape.lineCount, 2);
		EXPECT_EQ(shape.size.x < width * 0.8f, !isTyped) << shape.size.x << " of " << width;
	}
}

TEST(FontTest, StandsWhereItIsAligned) {
	TextStyle style;
	style.size = 20;
	const Vector2 box(400, 100);
	for (int horizontal = 0; horizontal < 3; horizontal++) {
		for (int vertical = 0; vertical < 3; vertical++) {
			style.horizontal = HorizontalAlign(horizontal);
			style.vertical = VerticalAlign(vertical);
			Box ink = GetInk(Fonts::Shape("HHH", style, box, 1));
			Vector2 middle = (ink.low + ink.high) / 2;
			float half = (ink.high.x - ink.low.x) / 2;
			EXPECT_NEAR(middle.x, horizontal == 0 ? half : horizontal == 1 ? 200 : 400 - half, 3);
			// Heights count from below: the first alignment is the top, near 88 of 100.
			EXPECT_NEAR(middle.y, vertical == 0 ? 88 : vertical == 1 ? 50 : 12, 4);
		}
	}
}

TEST(FontTest, BestFitTakesTheLargestSizeThatFits) {
	TextStyle style;
	style.bestFitMin = 10;
	style.bestFitMax = 60;
	TextShape shape = Fonts::Shape("Serve all customers before they leave", style, {300, 60}, 1);
	EXPECT_LE(shape.size.x, 300.1f);
	EXPECT_LE(shape.size.y, 60.1f);
	// Without a maximum the plain size counts. One more than the chosen size must be too high, or
	// it wasn't the largest.
	style.bestFitMax = 0;
	style.size = shape.fontSize + 1;
	EXPECT_GT(Fonts::Measure("Serve all customers before they leave", style, 300).y, 60);
	style.bestFitMax = 60;
	EXPECT_EQ(Fonts::Shape("Go!", style, {300, 100}, 1).fontSize, 60);
	EXPECT_EQ(Fonts::Shape(std::string(3000, 'x'), style, {30, 10}, 1).fontSize, 10);
}

// Names are as long as players want them.
TEST(FontTest, EndsWithDotsWhenEvenTheSmallestIsTooLarge) {
	TextStyle style;
	style.isRich = false;
	style.bestFitMin = 20;
	style.bestFitMax = 40;
	// 29 letters but 30 bytes, since the ä takes two in UTF-8.
	const std::string name = "Bartholomäusfeatherstonehaugh";
	for (const bool wraps : {false, true}) {
		style.wraps = wraps;
		const TextShape shape = Fonts::Shape(name, style, {150, 60}, 1);
		EXPECT_GE(shape.fontSize, 20);
		EXPECT_LE(shape.size.x, 150.1f);
		EXPECT_GT(CountLetters(shape), 8u);
		EXPECT_LT(CountLetters(shape), name.size());
		EXPECT_EQ(CountLetters(Fonts::Shape(name, style, {1000, 60}, 1)), 29u);
	}
	style.wraps = false;
	style.bestFitMax = 20;
	// One unit short of the whole name. The dots need room too, so more than a sliver must go.
	const float nearlyEnough = Fonts::Shape(name, style, {1000, 60}, 1).size.x - 1;
	EXPECT_LE(Fonts::Shape(name, style, {nearlyEnough, 60}, 1).size.x, nearlyEnough);
}

TEST(FontTest, UnderstandsItsTagsAndShowsTheRest) {
	TextStyle style;
	TextShape shape = Fonts::Shape("<color=#FF0000>a</color>b<b>c</b><3<oops>", style, {1000, 100}, 1);
	// The letters a, b and c, then "<3" and "<oops>", which are no tags and stay visible.
	EXPECT_EQ(CountLetters(shape), 3u + 2 + 6);
	EXPECT_EQ(shape.pieces[0].vertices[0].color, (Color32{255, 0, 0, 255}));
	// Vertex 4 begins the second letter, after the colour's end tag.
	EXPECT_EQ(shape.pieces[0].vertices[4].color, Color32(style.color));
	style.isRich = false;
	EXPECT_EQ(CountLetters(Fonts::Shape("<b>c</b>", style, {1000, 100}, 1)), 8u);
}

// Names of players come from anywhere.
TEST(FontTest, TakesAnyText) {
	LogLines log;
	TextStyle style;
	for (const char* text : {"Größe ñandú Łódź", "Привет", "漢字 😀", "\xFF\xC3 broken", "e\xCC\x81\xCC\x81\xCC\x81", "\t\r\n", "<size=>x", "<size=-5>x", "<size=1e9>x", "<color=>x", "<b><b><b>"}) {
		// The shapes don't matter here; bad bytes, odd tags and an empty box must only pass
		// quietly.
		Fonts::Shape(text, style, {100, 40}, 1.5f);
		Fonts::Shape(text, style, {0, 0}, 0);
		EXPECT_GE(Fonts::Measure(text, style, 50).y, 0) << text;
	}
	EXPECT_EQ(log.Text(), "");
}
