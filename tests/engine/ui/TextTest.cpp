#include "engine/drawing/RichText.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

namespace {
	class TextTest : public testing::Test {
	protected:
		Text* Make(const std::string& fields) { return screen.Make("text size=300,100 +Text " + fields + "\n")->Get<Text>(); }
		TestScreen screen;
	};
}

TEST_F(TextTest, KnowsItsSize) {
	Text* text = Make("size=40 text=Order");
	float width = text->GetPreferredWidth();
	float line = text->GetPreferredHeight();
	EXPECT_GT(width, 80);
	EXPECT_LT(width, 160);
	EXPECT_GT(line, 40);
	EXPECT_LT(line, 60);
	// Tags take no room, larger letters do, and nothing else hangs on the rectangle or the outline.
	text->SetText("<color=#FF0000>Order</color>");
	text->SetOutlineWidth(5);
	text->node->SetSize({30, 30});
	EXPECT_EQ(text->GetPreferredWidth(), width);
	text->SetFontSize(80);
	EXPECT_NEAR(text->GetPreferredWidth(), width * 2, 2);
	text->SetRich(false);
	EXPECT_GT(text->GetPreferredWidth(), width * 4);
}

TEST_F(TextTest, WhatPlayersTypedCantChangeTheRest) {
	for (std::string typed : {"<size=90>Soup</size>", "<lt>", "</b>", "<<sprite=ui/gem>", "a < b"}) {
		Text* text = Make("size=40");
		text->SetRich(false);
		text->SetText(typed);
		float width = text->GetPreferredWidth();
		text->SetRich(true);
		text->SetText("<b></b>" + EscapeTags(typed));
		EXPECT_NEAR(text->GetPreferredWidth(), width, 0.01f) << typed;
	}
}

TEST_F(TextTest, WrapsIntoItsRectangle) {
	Text* text = Make("size=40 text=\"Two pancakes with maple syrup, please\"");
	EXPECT_EQ(text->GetLineCount(), 3);
	float three = text->GetPreferredHeight();
	EXPECT_EQ(Layout::GetPreferredHeight(text->node), three);
	text->node->SetSize({2000, 100});
	EXPECT_EQ(text->GetLineCount(), 1);
	EXPECT_LT(text->GetPreferredHeight() * 2, three);
	text->node->SetSize({300, 100});
	text->SetWrapping(false);
	EXPECT_EQ(text->GetLineCount(), 1);
}

TEST_F(TextTest, ShrinksToFit) {
	Text* text = Make("size=60 text=Play bestFit=true wraps=false");
	EXPECT_EQ(text->GetShownFontSize(), 60);
	text->SetText("Jugar de nuevo con amigos");
	float size = text->GetShownFontSize();
	EXPECT_LT(size, 30);
	EXPECT_LE(text->GetPreferredWidth() * size / 60, 301);
	text->SetBestFitSizes(28, 40);
	EXPECT_EQ(text->GetShownFontSize(), 28);
	text->SetText("Play");
	EXPECT_EQ(text->GetShownFontSize(), 40);
}
