#include "engine/ui/Button.h"
#include "game/tools/playtests/AutomationMaster.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

using TestAutomation::AutomationMaster;

TEST(PlayTests, WaitAtMostHalfAMinute) {
	TestScreen screen;
	AutomationMaster* master = Node::Create("master")->Add<AutomationMaster>();
	EXPECT_EQ(AutomationMaster::Instance(), master);
	int asked = 0;
	RoutineHandle failing = master->StartRoutine(AutomationMaster::WaitFor([&asked] { return ++asked < 0; }, 1, 30));
	EXPECT_FALSE(master->StartRoutine(AutomationMaster::WaitFor([] { return true; }, 1, 30)).IsRunning());
	screen.Step(29 * 60);
	EXPECT_TRUE(failing.IsRunning());
	screen.Step(90);
	EXPECT_FALSE(failing.IsRunning());
	EXPECT_EQ(asked, 30);

	master->Register("PlayGame", [] { return AutomationMaster::WaitFor({}, 1, 30); });
	EXPECT_TRUE(master->GetTests().empty());
	EXPECT_FALSE(master->StartRoutine(master->LaunchTest("PlayGame")).IsRunning());
}

TEST(PlayTests, PressWhatTheyFind) {
	TestScreen screen;
	Node* root = screen.Make("root\n\tpanel\n\t\tbtnPlay size=100,100 +Image +Button interactable=false\n\thidden active=false\n\t\tbtnBack\n");
	int clicks = 0;
	Node* play = AutomationMaster::FindByName("btnPlay");
	ASSERT_NE(play, nullptr);
	play->Get<Button>()->onClick.Add([&clicks] { clicks++; });
	EXPECT_FALSE(AutomationMaster::IsActiveVisibleAndInteractable(play));
	AutomationMaster::ClickButton(play);
	AutomationMaster::ClickButton(nullptr);
	EXPECT_EQ(clicks, 1);
	play->Get<Button>()->SetInteractable(true);
	EXPECT_TRUE(AutomationMaster::IsActiveVisibleAndInteractable(play));
	EXPECT_EQ(AutomationMaster::FindByName("btnBack"), nullptr);
	EXPECT_EQ(AutomationMaster::FindByName("btnPlay", root), nullptr);
	EXPECT_EQ(AutomationMaster::FindByName("btnPlay", root->Find("panel")), play);
}
