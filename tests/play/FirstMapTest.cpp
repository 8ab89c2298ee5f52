#include "engine/core/Log.h"
#include "engine/device/App.h"
#include "engine/storage/Files.h"
#include "game/start/Connections.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

// The whole game: a new player's start leaves out the downloads, and the first map makes up for them.
TEST(FirstMapTest, SetsEverythingUpAgainBehindThePlayer) {
	ConnectRooms();
	TestFolder folder;
	int setUps = 0;
	int number = Log::Subscribe([&setUps](const LogMessage& message) { setUps += message.text.ends_with("ReadDataConfigure End") ? 1 : 0; });
	auto play = [&](const std::string& script) {
		setUps = 0;
		AppOptions options{.isHeadless = true, .isFast = true, .data = folder / "data", .script = folder / "script", .seed = 1};
		Files::Write(options.script, "wait objButtonPlay 10\ntap objButtonPlay\n" + script);
		EXPECT_EQ(App::Run(options, "test", "FirstScene"), 0);
		return setUps;
	};
	EXPECT_EQ(play("wait MeatTray 10\nend won 90 20 10 9\nwait btnGreat 10\ntap btnGreat\nsleep 5\n"), 2);
	EXPECT_EQ(play("gone StartGame 5\nsleep 5\n"), 1) << "once is enough for who is known";
	Log::Unsubscribe(number);
}
