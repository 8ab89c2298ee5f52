#include "engine/device/Device.h"
#include "engine/ui/Text.h"
#include "game/foundation/MonoManager.h"
#include "game/foundation/Utilities.Nodes.h"
#include "game/tutorials/TutorialManager.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestPopups.h"

#include <gtest/gtest.h>

using Gameplay::TutorialManager;
using QuillBarrow::Utilities::GetActiveEventSystem;

namespace {
	class TutorialBubbleTest : public testing::Test {
	protected:
		void SetUp() override {
			Files::SetData(folder);
			Node::Create("MonoManager")->Add<QuillBarrow::MonoManager>();
		}
		void TearDown() override { Files::SetData(""); }

		static Action<> Tell(const std::string& word) {
			return [word] { told += word + " "; };
		}
		static std::string Told() { return std::exchange(told, ""); }
		static std::string GetText() {
			Node* text = Scenes::Find("body/content");
			return text ? text->Get<Text>()->GetText() : "-";
		}
		void Tap(const char* name) {
			Scenes::Find(name)->Get<Button>()->Click();
			screen.Step();
		}

		TestFolder folder;
		TestPopups screen;
		static inline std::string told;
	};
}

TEST_F(TutorialBubbleTest, SaysOneThingAfterTheOther) {
	LogLines log;
	TutorialManager::ShowBubble({.content = "one"});
	EXPECT_EQ(log.Count("You need to load bundle of Tutorial before showing!"), 1u);
	TutorialManager::LoadBundle();
	TutorialManager::Hide(Tell("hidden"));
	EXPECT_EQ(Told(), "") << "it wasn't there";

	TutorialManager::ShowBubble({.content = "one", .showEffect = true});
	EXPECT_EQ(GetText(), "one");
	EXPECT_FALSE(GetActiveEventSystem()) << "nobody taps it by mistake";
	screen.Wait(0.3);
	EXPECT_TRUE(GetActiveEventSystem());

	TutorialManager::ShowBubble({.content = "two", .showEffect = true});
	EXPECT_EQ(GetText(), "one");
	TutorialManager::ShowBubble({.content = "three", .showEffect = true}); // before the second one came
	screen.Wait(0.6);
	EXPECT_EQ(GetText(), "three");
	TutorialManager::Hide(Tell("hidden"), true);
	TutorialManager::ShowBubble({}); // what it said last
	screen.Wait(0.6);
	EXPECT_EQ(GetText(), "three");
	EXPECT_EQ(Told(), "hidden ");
	EXPECT_TRUE(GetActiveEventSystem());
	EXPECT_EQ(log.Count(), 1u) << log.Text();
}

TEST_F(TutorialBubbleTest, TakesTapsAndAnswers) {
	TutorialManager::LoadBundle();
	TutorialManager::SetupButtons("Later", "Sure", Tell("later"), Tell("sure"));
	TutorialManager::ShowBubble({.content = "one", .onTapBubbleCallback = Tell("bubble"), .showOkBtn = true, .actionBtnOk = Tell("ok")});
	for (const char* name : {"bubble", "bubble", "btnOke", "btnOke", "Button Left", "Button Right"}) {
		Tap(name);
	}
	EXPECT_EQ(Told(), "bubble ok later sure ") << "each answer once";
	TutorialManager::OnTapBubbleCallback2 = Tell("lesson");
	Tap("bubble");
	Tap("bubble");
	EXPECT_EQ(Told(), "lesson lesson ");
	TutorialManager::OnTapBubbleCallback2 = {};
	TutorialManager::Hide();
	TutorialManager::ShowBubble({.content = "two"});
	EXPECT_FALSE(Scenes::Find("Button Left"));
}

TEST_F(TutorialBubbleTest, BreaksLinesWell) {
	TutorialManager::LoadBundle();
	const struct {
		const char* text;
		int lines;
		float narrowest, widest; // all lines are about as long as the paper is wide
	} cases[] = {
		{"Lettuce for this guest!", 1, 400, 500}, {"Done! Put it on the bun.", 2, 300, 400}, {"¡Listo! Toca para servir.", 2, 300, 400},
		{"Meanwhile, put a bun on a plate.", 2, 260, 400}, {"Serve quickly, one after the other. This gives you more time for it!", 3, 400, 500},
	};
	for (const auto& one : cases) {
		TutorialManager::ShowBubble({.content = one.text});
		const Node* label = Scenes::Find("body/content");
		EXPECT_EQ(label->Get<Text>()->GetLineCount(), one.lines) << GetText();
		EXPECT_GE(label->GetSize().x, one.narrowest) << GetText();
		EXPECT_LE(label->GetSize().x, one.widest) << GetText();
	}
	TutorialManager::ShowBubble({.content = "Done! Put it on the bun."});
	EXPECT_EQ(GetText(), "Done!\nPut it on the bun.");
}

TEST_F(TutorialBubbleTest, StandsBesideWhatThePlayerIsToRead) {
	TutorialManager::LoadBundle();
	const Node* score = screen.Make("score size=160,60 +Text text=12/30\n");
	Canvas::FitAll();
	screen.Step();
	TutorialManager::ShowBubble({.content = "one"});
	EXPECT_FALSE(Scenes::Find("body/paper")->GetWorldRect().Overlaps(score->GetWorldRect()));
}

// Or it would hide the title, the stars or the gems of a popup.
TEST_F(TutorialBubbleTest, TakesLessRoomOnATablet) {
	TutorialManager::LoadBundle();
	auto measure = [this] {
		TutorialManager::ShowBubble({.content = "Done! Put it on the bun."});
		screen.Step();
		return Scenes::Find("body/paper")->GetWorldRect().width;
	};
	const float onPhone = measure();
	Device::SetScreen({1440, 1080});
	const float onTablet = measure();
	Device::SetScreen({1920, 1080});
	EXPECT_NEAR(onTablet, onPhone * 0.8f, 1);
	EXPECT_NEAR(measure(), onPhone, 1);
}
