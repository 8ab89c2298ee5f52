#include "game/start/Connections.h"
#include "tests/support/PlayGame.h"

#include <gtest/gtest.h>

// Loses five levels in a row, and is told where hearts come from instead of beginning the sixth. A video brings one.
TEST(LostHeartsTest, APlayerWithoutHeartsGetsSomeBeforeTheNextLevel) {
	ConnectRooms();
	std::string script = "taught\nwait MeatTray 10\n";
	const std::string retry = "wait btnRetry 10\ntap btnRetry\nwait UILevelGoal/btnPlay 10\ntap UILevelGoal/btnPlay\n";
	for (int i = 0; i < 5; i++) {
		script += "end lost 10 0 0 5\n" + retry + (i < 4 ? "gone UILevelGoal 5\nsleep 5\n" : "");
	}
	script += "expect UIBuyHeart/txtNumHeart \"0\" 5\nwait btnWatch 5\ntap btnWatch\nwait UIRewardHeart/btnClose 10\ntap UIRewardHeart/btnClose\n"
		"wait UILevelGoal/btnPlay 5\ntap UILevelGoal/btnPlay\ngone UILevelGoal 5\nsleep 5\n"
		"tap pauseButton\nwait pausePopupBackButton\n";
	EXPECT_EQ(PlayGame(script, {.date = "2026/05/01 10:00:00"}), 0); // in the afternoon hearts are free for a while
}
