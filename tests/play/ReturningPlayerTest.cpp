#include "tests/support/PlayGame.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

// The whole game, started again with what the player reached.
TEST(ReturningPlayerTest, FindsTheNextLevelAfterTheFirstOneWasWon) {
	TestFolder folder;
	auto play = [&](const std::string& script) { return PlayGame(script, {.data = folder / "data"}); };
	EXPECT_EQ(play("sleep 6\nend won 110 0 0 5\nsleep 0.1\nquit\n"), 0);
	EXPECT_EQ(play("expect UILevelGoal/txtNameRestaurant \"Level 2\" 4\nwait UILevelGoal/btnPlay 1\n"), 0);
}
