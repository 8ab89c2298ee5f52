#include "engine/core/Log.h"
#include "engine/device/App.h"
#include "engine/play/RestlessPlayer.h"
#include "engine/storage/Files.h"
#include "game/start/Connections.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

namespace {
	bool isBroken = false;

	int Play(const std::string& firstScene, const std::string& script) {
		TestFolder folder;
		AppOptions options{.isHeadless = true, .isFast = true, .data = folder / "data", .script = folder / "script", .seed = 3};
		Files::Write(options.script, script);
		return App::Run(options, "test", firstScene);
	}
}

// Whoever is to find faults must fail when there is one.
TEST(RestlessPlayerTest, EndsTheRunWhenSomethingIsWrong) {
	ConnectRooms();
	RestlessPlayer::AddSurprise("something breaks", [] {
		if (isBroken) {
			Log::Error("broken on purpose");
		}
	});
	const std::string start = "wait objButtonPlay 10\ntap objButtonPlay\ngone StartGame 5\n";
	EXPECT_EQ(Play("FirstScene", start + "restless 20\n"), 0);
	isBroken = true;
	EXPECT_EQ(Play("FirstScene", start + "restless 200\n"), 1);
	isBroken = false;
	EXPECT_EQ(Play("quit", "restless 15\n"), 0) << "a short wait is no fault";
	EXPECT_EQ(Play("quit", "restless 60\n"), 1) << "an empty scene leads nowhere";
}
