#include "game/start/Connections.h"
#include "tests/support/PlayGame.h"

#include <gtest/gtest.h>

// What developers start by a script. Nothing else does.
TEST(WorkshopTest, PlaysANewcomersFirstLevelsByItself) {
	ConnectRooms();
	EXPECT_EQ(PlayGame("playtest\nexpect txtNextLevel \"Level 4\" 20\n"), 0);
	EXPECT_NE(PlayGame("playtest Nothing\n"), 0);
}

TEST(WorkshopTest, StartsALevelThatLeavesNoTrace) {
	ConnectRooms();
	TestFolder folder;
	AppOptions player{.data = folder / "data"};
	EXPECT_EQ(PlayGame("taught\nscene DebugGo\nwait LettuceTray 10\nsleep 2\nend won 90 20 10 9\nsleep 2\ngone UIGameWin\nquit\n", player), 0);
	// The player still stands before the first level.
	EXPECT_EQ(PlayGame("expect UILevelGoal/txtNameRestaurant \"Level 1\" 20\n", player), 0);
}
