#include "game/tutorials/TutorialActions.h"
#include "game/tutorials/TutorialMapManager.h"

#include <gtest/gtest.h>

namespace {
	std::string pressed;

	const TutorialActions pressedActions({
		{"test_shop", TutorialTap::FOCUS, [] { pressed = "the shop"; }},
		{"test_shop", TutorialTap::BESIDE, [] { pressed = "beside the shop"; }},
		{"test_yes", TutorialTap::BUTTON, [] { pressed = "yes"; }},
	});

	std::string Press(const Action<>& action) {
		pressed = "nothing";
		action();
		return pressed;
	}
}

TEST(TutorialActionsTest, ArePressedWhereTheyBelong) {
	EXPECT_EQ(Press(TutorialMapManager::GetActionFocus("test_shop")), "the shop");
	EXPECT_EQ(Press(TutorialMapManager::GetActionBubble("test_shop")), "beside the shop");
	EXPECT_EQ(Press(TutorialMapManager::GetActionBackground("test_shop")), "beside the shop");
	EXPECT_EQ(Press(TutorialMapManager::GetActionBtnOke("test_yes")), "yes");
	for (const char* unknown : {"", "test_yes", "Test_shop"}) {
		EXPECT_FALSE(TutorialMapManager::GetActionFocus(unknown)) << unknown;
	}
	EXPECT_FALSE(TutorialMapManager::GetActionBtnOke("test_shop"));
}
