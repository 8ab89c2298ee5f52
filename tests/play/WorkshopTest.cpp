#include "tests/support/PlayGame.h"

#include <gtest/gtest.h>

// What developers start by a script. Nothing else does.
TEST(WorkshopTest, PlaysANewcomersFirstLevelsByItself) {
	EXPECT_EQ(PlayGame("playtest\nexpect txtNextLevel \"Level 4\" 20\n"), 0);
	EXPECT_NE(PlayGame("playtest Nothing\n"), 0);
}

// The first two come before the splash was left, when the player has nothing yet.
TEST(WorkshopTest, SaysWhyAScriptCantGoOn) {
	const std::string TAP = "wait objButtonPlay 10\ntap objButtonPlay\n";
	for (const auto& [script, problem] : {std::pair<std::string, const char*>{"scene SceneMap", "the splash isn't over"},
			{"gift gift 1 5", "there are no popups in this scene yet"}, {TAP + "scene Nothing", "there is no scene Nothing"}}) {
		TestFolder folder;
		AppOptions game{.isHeadless = true, .isFast = true, .data = folder / "data", .script = folder / "script", .seed = 1};
		Files::Write(game.script, script);
		testing::internal::CaptureStderr();
		EXPECT_EQ(App::Run(game, "test", "FirstScene"), 1);
		EXPECT_NE(testing::internal::GetCapturedStderr().find(problem), std::string::npos) << script;
	}
}

TEST(WorkshopTest, StartsALevelThatLeavesNoTrace) {
	TestFolder folder;
	AppOptions player{.data = folder / "data"};
	std::string orders; // which the scene's Hero has told
	int number = Log::Subscribe([&orders](const LogMessage& message) {
		if (message.text.starts_with("Rest: ")) {
			orders += message.text;
		}
	});
	EXPECT_EQ(PlayGame("taught\nscene DebugGo\nwait LettuceTray 10\nsleep 2\nend won 90 20 10 9\nsleep 2\ngone UIGameWin\nquit\n", player), 0);
	Log::Unsubscribe(number);
	EXPECT_EQ(orders.find("Rest: 1, Level: 10, Class: 1\nNumber Customers: 50\n"), 0u) << orders;
	// The player still stands before the first level.
	EXPECT_EQ(PlayGame("expect UILevelGoal/txtNameRestaurant \"Level 1\" 20\n", player), 0);
}
