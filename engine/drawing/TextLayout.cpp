#include "engine/drawing/TextLayout.h"

#include "engine/drawing/Font.h"
#include "engine/drawing/FontFace.h"
#include "engine/drawing/Sprite.h"
#include "engine/values/Strings.h"

#include <algorithm>

namespace {
	// What a line takes, and how far lines are apart: room for accents and descenders, and a little air.
	constexpr float LINE_HEIGHT = 1.15f;
	constexpr float LINE_DISTANCE = 1.3f;

	bool IsBlank(char32_t letter) {
		return letter == ' ' || letter == 0x3000;
	}

	const std::pair<int, const FontFace*>& FindFace(const TextLayout::Faces& faces, char32_t letter) {
		auto found = std::find_if(faces.begin(), faces.end(), [&](const auto& face) { return face.second->Has(letter); });
		return found == faces.end() ? faces.front() : *found;
	}

	// Accents, joiners and variation selectors are drawn with the letter before them.
	bool IsAttached(char32_t letter) {
		return (letter >= 0x300 && letter < 0x370) || (letter >= 0x200B && letter <= 0x200F) || (letter >= 0xFE00 && letter <= 0xFE0F);
	}
}

TextLayout::TextLayout(const std::string& text, const TextStyle& style, const Faces& faces, const ColorNames& names)
	: letterSpacing(style.letterSpacing), lineSpacing(style.lineSpacing), capitalHeight(faces.front().second->GetCapitalHeight()) {
	if (style.isRich) {
		runs = ParseRichText(text, style.size, names);
	} else {
		runs.emplace_back().letters = Strings::ToUtf32(text);
	}
	for (TextRun& run : runs) {
		std::erase(run.letters, U'\r');
		std::replace(run.letters.begin(), run.letters.end(), U'\t', U' ');
		AddRun(run, faces);
	}
}

void TextLayout::AddRun(const TextRun& run, const Faces& faces) {
	if (!run.sprite.empty()) {
		AddSprite(run);
		return;
	}
	std::u32string_view rest = run.letters;
	while (!rest.empty()) {
		const auto& face = FindFace(faces, rest[0]);
		size_t count = 1;
		if (rest[0] != '\n') {
			while (count < rest.size() && rest[count] != '\n' && (IsAttached(rest[count]) || &FindFace(faces, rest[count]) == &face)) {
				count++;
			}
		}
		AddLetters(run, rest.substr(0, count), face);
		rest.remove_prefix(count);
	}
}

void TextLayout::AddLetters(const TextRun& run, std::u32string_view part, const std::pair<int, const FontFace*>& face) {
	std::vector<ShapedGlyph> glyphs;
	if (part[0] == '\n') {
		glyphs.push_back({});
	} else {
		face.second->Shape(part, glyphs, letterSpacing == 0); // letters that stand apart don't join
	}
	for (size_t index = 0; index < glyphs.size(); index++) {
		const ShapedGlyph& glyph = glyphs[index];
		Letter letter{face.second, face.first, &run, glyph.glyph, nullptr, part[glyph.letter], true, glyph.advance, glyph.x, glyph.y};
		letter.canStartLine = index == 0 || glyph.letter != glyphs[index - 1].letter;
		bool isLastPiece = index + 1 == glyphs.size() || glyph.letter != glyphs[index + 1].letter;
		if (isLastPiece && letter.character != '\n') {
			letter.advance += letterSpacing + (run.isBold ? FontFace::BOLDNESS : 0);
		}
		letter.advance *= run.size;
		letter.x *= run.size;
		letter.y *= run.size;
		letters.push_back(letter);
	}
}

void TextLayout::AddSprite(const TextRun& run) {
	Sprite* sprite = Atlas::FindSprite(run.sprite);
	if (sprite && sprite->size.y > 0) {
		float width = sprite->size.x / sprite->size.y * SPRITE_HEIGHT * run.size;
		letters.push_back({nullptr, 0, &run, 0, sprite, 0, true, width + letterSpacing, 0, 0});
	}
}

void TextLayout::AddLine(size_t from, size_t to, bool isWrapped) {
	// Blanks at a wrapped end hang over the edge; those that the player typed last count.
	size_t end = to;
	while (isWrapped && end > from && IsBlank(letters[end - 1].character)) {
		end--;
	}
	Line line{from, to, 0, end == from ? 1.f : 0.f};
	for (size_t index = from; index < end; index++) {
		line.width += letters[index].advance;
		line.height = std::max(line.height, letters[index].run->size);
	}
	line.width -= end > from ? letterSpacing : 0;
	lines.push_back(line);
}

bool TextLayout::Wrap(float width) {
	lines.clear();
	bool areWordsWhole = true;
	size_t start = 0;
	size_t wordStart = 0;
	float used = 0;
	float usedByWord = 0;
	for (size_t index = 0; index < letters.size(); index++) {
		const Letter& letter = letters[index];
		if (letter.character == '\n') {
			AddLine(start, index, false);
			start = wordStart = index + 1;
			used = usedByWord = 0;
			continue;
		}
		bool isBlank = IsBlank(letter.character);
		while (width > 0 && !isBlank && letter.canStartLine && index > start && used + letter.advance - letterSpacing > width) {
			bool cutsWord = wordStart == start;
			areWordsWhole = areWordsWhole && !cutsWord;
			size_t next = cutsWord ? index : wordStart;
			AddLine(start, next, true);
			used = cutsWord ? 0 : usedByWord;
			start = wordStart = next;
			usedByWord = used;
		}
		used += letter.advance;
		usedByWord += letter.advance;
		if (isBlank) {
			wordStart = index + 1;
			usedByWord = 0;
		}
	}
	AddLine(start, letters.size(), false);
	return areWordsWhole;
}

float TextLayout::GetWidth() const {
	float width = 0;
	for (const Line& line : lines) {
		width = std::max(width, line.width);
	}
	return width;
}

float TextLayout::GetLineMiddle(size_t line) const {
	float middle = lines[0].height * LINE_HEIGHT / 2;
	for (size_t index = 1; index <= line; index++) {
		middle += (lines[index - 1].height + lines[index].height) / 2 * LINE_DISTANCE * lineSpacing;
	}
	return middle;
}

float TextLayout::GetHeight() const {
	return GetLineMiddle(lines.size() - 1) + lines.back().height * LINE_HEIGHT / 2;
}
