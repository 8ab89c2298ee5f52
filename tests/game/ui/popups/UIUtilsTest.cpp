#include "engine/device/Device.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Text.h"
#include "engine/ui/UICamera.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/ui/popups/LoadingParams.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/screens/MsgIndicatorController.h"
#include "game/ui/screens/TipText.h"
#include "tests/support/TestPopups.h"

#include <gtest/gtest.h>

TEST(UIUtilsTest, WritesColoursAndRewards) {
	EXPECT_EQ(UIUtils::HexToColor("953213FF"), (Color32{149, 50, 19, 255}));
	EXPECT_THROW(UIUtils::HexToColor("95321"), Error);
	EXPECT_THROW(UIUtils::HexToColor("#95321"), Error);
	EXPECT_EQ(UIUtils::GetFormatRewardText({.type = REWARD_TYPE::LOLLIPOP, .quantity = 3}), "x3");
	EXPECT_EQ(UIUtils::GetFormatRewardText({.type = REWARD_TYPE::COIN, .quantity = 250}), "250");
	EXPECT_EQ(UIUtils::GetFormatRewardText({.type = REWARD_TYPE::HEART, .quantity = 7200}), "2h");
}

TEST(UIUtilsTest, ConnectsATriggerOnce) {
	TestScreen screen;
	auto* trigger = screen.canvas->Add<EventTrigger>();
	int taps = 0;
	UIUtils::OnInitButton(trigger, [&] { taps++; });
	UIUtils::OnInitButton(trigger, [&] { taps += 10; });
	trigger->OnPointerClick({});
	EXPECT_EQ(taps, 1);
}

TEST(UIUtilsTest, CountsALabelToTheLastNumber) {
	TestPopups popups;
	Text* label = popups.canvas->Add<Text>();
	int done = 0;
	UIUtils::OnPlayCountAnimation(0, 100, 1, label, "", [&] { done++; });
	popups.Wait(0.5);
	UIUtils::OnPlayCountAnimation(100, 200, 1, label, "", [&] { done++; });
	EXPECT_EQ(done, 1);
	popups.Wait(0.6);
	EXPECT_GT(std::stoi(label->GetText()), 100);
	popups.Wait(1);
	EXPECT_EQ(label->GetText(), "200");
	EXPECT_EQ(done, 2);

	// Also when the end of one count starts the next.
	UIUtils::OnPlayCountAnimation(0, 100, 1, label, "", [&] { UIUtils::OnPlayCountAnimation(100, 200, 3, label); });
	popups.Wait(0.5);
	UIUtils::OnPlayCountAnimation(500, 600, 1, label);
	popups.Wait(3.5);
	EXPECT_EQ(label->GetText(), "600");
}

// A request shows the spinner and waits for the answer at most that long.
TEST(LoadingTimeTest, EndsByItselfUnlessItIsHiddenOrAskedAgain) {
	TestPopups popups;
	popups.Use(UIConstants::UILoadingTime);
	std::string events;
	PopupManager::onPopupShown.Add([&] { events += "room "; });
	PopupManager::onAllPopupsClosed.Add([&] { events += "back "; });

	UIUtils::ShowLoadIndicator(5, [&] { events += "late "; });
	popups.Wait(4.9);
	EXPECT_EQ(events, "room ");
	popups.Wait(0.2);
	EXPECT_EQ(events.substr(0, 15), "room late back ");
	EXPECT_TRUE(PopupManager::IsNoActivePopup());

	events = "";
	UIUtils::ShowLoadIndicator(5, [&] { events += "late "; });
	popups.Wait(1);
	UIUtils::HideLoadIndicator();
	popups.Wait(5);
	EXPECT_EQ(events, "room back ") << "the map's buttons come back, too";

	events = "";
	UIUtils::ShowLoadIndicator(1, [&] { UIUtils::ShowLoadIndicator(5, {}, {}, {}, false); }, {}, {}, false);
	popups.Wait(2);
	EXPECT_TRUE(PopupManager::IsActivePopup(UIConstants::UILoadingTime)) << "for the second try";
	EXPECT_EQ(events, "");
}

TEST(TipsTest, StayOnTheScreen) {
	TestPopups popups;
	const Rect screen = UICamera::GetView();
	for (float side : {-1.f, 1.f}) {
		TipText::Create(nullptr, TipDirection::Up, "A few words for a button that stands at the edge", {.marginPosX = side * screen.width / 2, .timeFly = 1});
		Rect plate = popups.Find("plate")->GetWorldRect();
		EXPECT_GE(plate.x, screen.x);
		EXPECT_LE(plate.Max().x, screen.Max().x);
		EXPECT_GT(plate.height, popups.Find("txtMsg")->Get<Text>()->GetPreferredHeight());
		popups.Wait(1.1);
	}
}

TEST(TipsTest, CanBeRead) {
	TestPopups popups;
	int ended = 0;
	auto tell = [&](const std::string& words) {
		TipText::Create(nullptr, TipDirection::Up, words, {.onEnd = [&] { ended++; }});
		return Ref<Node>(popups.Find("txtMsg"));
	};
	Ref<Node> first = tell("Something went wrong on our side. Please try again in a little while.");
	popups.Wait(1.1);
	EXPECT_EQ(ended, 1) << "who waits for it waits as long as always";
	popups.Wait(2);
	EXPECT_TRUE(first);
	Ref<Node> second = tell("Something went wrong on our side. Please try again in a little while.");
	popups.Wait(0.1);
	EXPECT_FALSE(first);
	popups.Wait(6);
	EXPECT_FALSE(second);
	EXPECT_EQ(ended, 2);
}

TEST(TipsTest, GoByThemselves) {
	TestPopups popups;
	int ended = 0;
	TipText::Create(nullptr, TipDirection::Right, "Copied!", {.onEnd = [&] { ended++; }, .marginPosX = 100, .timeFly = 2});
	Ref<Node> label = popups.Find("txtMsg");
	ASSERT_TRUE(label);
	EXPECT_FLOAT_EQ(label->GetPosition().x, 100);
	popups.Wait(1.95);
	EXPECT_NEAR(label->GetPosition().x, 140, 1);
	popups.Wait(0.1);
	EXPECT_EQ(ended, 1);
	EXPECT_FALSE(label);

	Ref<MsgIndicatorController> bubble;
	MsgIndicatorController::CreateWithMulti("Opens at level {[LEVEL]}", {{"LEVEL", "30"}}, {}, [&] { ended++; }, [&](MsgIndicatorController* made) {
		bubble = made;
		made->OnShow();
		made->AutoSize();
	}, popups.canvas);
	popups.Wait(2.9);
	EXPECT_TRUE(bubble->node->IsActive());
	popups.Wait(0.2);
	EXPECT_FALSE(bubble->node->IsActive());
	EXPECT_EQ(ended, 2);
}
