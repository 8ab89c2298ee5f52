#include "engine/ui/Image.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Text.h"
#include "game/spare/ChangeColorTextByProgressBar.h"
#include "game/ui/texts/TextDot.h"
#include "game/ui/texts/TextMan.h"
#include "game/ui/texts/ZoomText.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

using QuillBarrow::TextMan;
using QuillBarrow::ZoomText;

namespace {
	std::string GetError(const std::function<void()>& action) {
		try {
			action();
		} catch (const std::exception& error) {
			return error.what();
		}
		return "";
	}
}

TEST(TextManTest, FindsTheTextOfTheLanguage) {
	EXPECT_NE(GetError([] { TextMan::Get("hello"); }), "");
	TestScreen screen;
	screen.Make("TextMan +TextMan data={texts=[{id=hello texts=[Hello Hola]} {id=bye texts=[Bye]}]}");
	EXPECT_EQ(TextMan::Get("hello"), "Hello");
	TextMan::LangIndex = 1;
	EXPECT_EQ(TextMan::Get("hello"), "Hola");
	std::string outside = GetError([] { TextMan::Get("bye"); });
	TextMan::LangIndex = 0;
	EXPECT_NE(outside.find("LangIndex is out of index: 1 | bye | Bye"), std::string::npos) << outside;
	EXPECT_NE(GetError([] { TextMan::Get("ciao"); }).find("TextMan.Data not found ID: ciao"), std::string::npos);
	EXPECT_NE(GetError([] { TextMan::Text("ciao", {}); }).find("ID / texts is null! | ciao | null"), std::string::npos);
}

TEST(ZoomTextTest, CountsOnlyTheWayItMay) {
	TestScreen screen;
	EXPECT_THROW(ZoomText(nullptr, 1), Error);
	auto* label = Node::Create("label", screen.canvas)->Add<Text>();
	ZoomText goal(label, 1.2f);
	LogLines lines;
	goal.Zoom(5);
	EXPECT_EQ(lines.Count("not setup yet"), 1u);
	goal.Setup(0, 1, 0.1f, "", "/30");
	EXPECT_EQ(label->GetText(), "0/30");
	goal.Zoom(5);
	EXPECT_EQ(label->GetText(), "5/30");
	goal.Zoom(5);
	EXPECT_EQ(lines.Count(), 1u);
	goal.Zoom(4);
	EXPECT_EQ(lines.Count("param invalids"), 1u);
	goal.SetText("");
	goal.OnLevelComplete();
	EXPECT_EQ(label->GetText(), "5/30");
	goal.Setup(9, -1, 0.1f, "x", "");
	goal.Zoom(3);
	EXPECT_EQ(label->GetText(), "x3");
}

TEST(TextDotTest, TheDotsFillTheRow) {
	TestScreen screen;
	Node* row = screen.Make(
		"row size=420,50\n"
		"\tbegin anchor=left size=10,50 pivot=0,0.5 +Text text=Score wraps=false +ContentSizeFitter\n"
		"\tend anchor=right size=10,50 pivot=1,0.5 +Text text=9 wraps=false +ContentSizeFitter\n"
		"\tdots anchor=left size=10,50 pivot=0,0.5 +Text text=...\n");
	TextDot line;
	line.txtBegin = row->Find("begin")->Get<Text>();
	line.txtEnd = row->Find("end")->Get<Text>();
	line.txtDot = row->Find("dots")->Get<Text>();
	Node* dots = line.txtDot->node;

	line.UpdateUI();
	screen.Step();
	float begin = line.txtBegin->GetPreferredWidth();
	float end = line.txtEnd->GetPreferredWidth();
	ASSERT_LT(begin, 150);
	EXPECT_EQ(line.txtBegin->node->GetSize().x, begin);
	EXPECT_EQ(line.WIDTH_TOTAL, 420);
	EXPECT_EQ(dots->GetAnchoredPosition().x, begin);
	EXPECT_EQ(dots->GetSize().x, 420 - begin - end);

	line.txtBegin->SetText("A caption that is far too long");
	line.UpdateUI();
	screen.Step();
	EXPECT_EQ(line.txtBegin->node->GetSize().x, 150);
	EXPECT_EQ(dots->GetAnchoredPosition().x, 150);
}

TEST(ChangeColorTextByProgressBarTest, TheEffectsFollowTheBar) {
	TestScreen screen;
	Node* bar = screen.Make(
		"bar\n"
		"\tfill +Image fillAmount=0.5\n"
		"\tlabel +Text +Shadow +Outline +ChangeColorTextByProgressBar colorDefault=#000000 colorAfter=#FF0000 processValue=1 fillImage=@fill\n");
	auto* fill = bar->Find("fill")->Get<Image>();
	auto effects = bar->Find("label")->GetAll<Shadow>();
	ASSERT_EQ(effects.size(), 2u);
	for (float amount : {0.5f, 1.f, 0.99f, 1.f}) {
		fill->SetFillAmount(amount);
		screen.Step();
		for (Shadow* effect : effects) {
			EXPECT_EQ(effect->GetEffectColor().r, amount == 1 ? 1 : 0) << amount;
		}
	}
}
