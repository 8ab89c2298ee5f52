#include "engine/device/App.h"
#include "engine/storage/Files.h"
#include "game/start/Connections.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

// The whole game, started again with what the player reached.
TEST(ReturningPlayerTest, FindsTheNextLevelAfterTheFirstOneWasWon) {
	ConnectRooms();
	TestFolder folder;
	auto play = [&](const std::string& script) {
		AppOptions options{.isHeadless = true, .isFast = true, .data = folder / "data", .script = folder / "script", .seed = 1};
		Files::Write(options.script, "wait objButtonPlay 10\ntap objButtonPlay\ngone StartGame 5\n" + script);
		return App::Run(options, "test", "FirstScene");
	};
	EXPECT_EQ(play("sleep 6\nend won 110 0 0 5\nsleep 0.1\nquit\n"), 0);
	EXPECT_EQ(play("expect UILevelGoal/txtNameRestaurant \"Level 2\" 4\nwait UILevelGoal/btnPlay 1\n"), 0);
}
