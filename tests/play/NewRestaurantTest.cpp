#include "engine/play/ScriptPlayer.h"
#include "engine/storage/Json.h"
#include "game/data/APIItemMapSupport.h"
#include "game/level/GameplayManager.h"
#include "game/map/screens/RestaurantDownload.h"
#include "tests/support/PlayGame.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestGameServer.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <thread>

// A game from before Pancake Peak, which knows only the diner and Taco Beach.
static void MakeOlderGame(const std::string& content) {
	const std::string own = std::filesystem::canonical(Files::Content()).string();
	Files::CopyFolder(own + "/resources", content + "/resources");
	for (const char* folder : {"art", "assets", "fonts", "packed", "sounds"}) {
		std::filesystem::create_directory_symlink(own + "/" + folder, content + "/" + folder);
	}
	const std::string tables = content + "/resources/FileConfigsV2/";
	auto map = *Json::Read<std::vector<ItemMapConfigure>>(Files::ReadText(tables + "table_map.json"));
	map.resize(2);
	Files::Write(tables + "table_map.json", ToJson(map));
	Files::Write(tables + "table_bundle_gameplay.json", "{}");
}

// What isn't in the game reaches it by the server's tables.
TEST(NewRestaurantTest, ReachesPlayersWithoutANewGame) {
	static constexpr int PEAK = 6;
	static bool isOnMap = false;
	static int served = 0;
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
	MakeOlderGame(folder / "content");
	auto play = [&](const std::string& server, const std::string& script) {
		Files::SetContent(folder / "content");
		EXPECT_EQ(PlayGame("taught\n" + script, {.data = folder / "data", .server = server}), 0);
	};
	play("", "wait MeatTray 10\nend won 90 20 10 9\nwait btnGreat 10\ntap btnGreat\nsleep 5\nlook\n");
	EXPECT_FALSE(isOnMap);

	TestGameServer server;
	play(server.Url(), "wait btnPlay 20\nfetch\nlevel 1 2 6\nsleep 3\ntap BatterBowl\nsleep 5.5\ntap Cakes/Cakes\nsleep 0.5\ntap ButterDish\nsleep 0.5\n"
		"tap \"Interaction Items/Dish/Dish\"\nsleep 2\nlook\n");
	EXPECT_TRUE(isOnMap);
	EXPECT_EQ(served, 1);
}
