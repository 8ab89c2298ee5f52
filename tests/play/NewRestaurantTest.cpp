#include "engine/device/App.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/storage/Files.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/DownloadDefine.h"
#include "game/level/GameplayManager.h"
#include "game/map/APIItemMapSupport.h"
#include "game/map/screens/RestaurantDownload.h"
#include "game/start/Connections.h"
#include "tests/support/TestGameServer.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <thread>

// Pancake Peak isn't in the game: only the server's tables know it.
TEST(NewRestaurantTest, ReachesPlayersWithoutANewGame) {
	static constexpr int PEAK = 6;
	static bool isOnMap = false;
	static int served = 0;
	ConnectRooms();
	ScriptPlayer::AddCommand("look", "", [](ScriptPlayer::Words) -> Routine {
		isOnMap = std::ranges::count(APIItemMapSupport::ListIdMap, PEAK) > 0;
		served = Gameplay::GameplayManager::ServedFoodNumber;
		co_return;
	});
	ScriptPlayer::AddCommand("fetch", "", [](ScriptPlayer::Words) -> Routine {
		EXPECT_TRUE(RestaurantDownload::IsOffered(PEAK));
		RestaurantDownload::Begin(PEAK);
		for (auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1); !RestaurantDownload::IsHere(PEAK) && std::chrono::steady_clock::now() < end;) {
			std::this_thread::sleep_for(std::chrono::milliseconds(15)); // the game's own clocks run ahead of the line
			co_await NextFrame();
		}
	});
	TestFolder folder;
	auto play = [&](const std::string& server, const std::string& script) {
		AppOptions options{.isHeadless = true, .isFast = true, .data = folder / "data", .server = server, .script = folder / "script", .seed = 1};
		Files::Write(options.script, "wait objButtonPlay 10\ntap objButtonPlay\ngone StartGame 5\ntaught\n" + script);
		EXPECT_EQ(App::Run(options, "test", "FirstScene"), 0);
	};
	play("", "wait MeatTray 10\nend won 90 20 10 9\nwait btnGreat 10\ntap btnGreat\nsleep 5\nlook\n");
	EXPECT_FALSE(isOnMap);

	TestGameServer server;
	play(server.Url(), "wait btnPlay 20\nfetch\nlevel 1 2 6\nsleep 3\ntap BatterBowl\nsleep 5.5\ntap Cakes/Cakes\nsleep 0.5\ntap ButterDish\nsleep 0.5\n"
		"tap \"Interaction Items/Dish/Dish\"\nsleep 2\nlook\n");
	EXPECT_TRUE(isOnMap);
	EXPECT_EQ(served, 1);
	DownloadDefine::ClearListFileDownload();
	AssetBundleGamePlay::ListBundleGamePlay.clear();
}
