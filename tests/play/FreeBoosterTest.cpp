#include "engine/device/App.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/storage/Files.h"
#include "game/data/DataManager.h"
#include "game/economy/DataCurrency.h"
#include "game/level/GameplayManager.h"
#include "game/start/Connections.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

using Gameplay::GameplayManager;

// A booster that is free for a while is chosen for the next level by itself, and takes nothing from the stock.
TEST(FreeBoosterTest, IsUsedWithoutBeingAskedFor) {
	static std::string seen;
	seen.clear();
	ConnectRooms();
	ScriptPlayer::AddCommand("count_boosters", "", [](ScriptPlayer::Words) -> Routine {
		bool isUsed = GameplayManager::LevelStarted && GameplayManager::Instance()->IsUsingBoost(BOOST_TYPE::FLASH_FRY);
		seen += std::to_string(DataManager::GetDataCurrency()->GetBooster(BOOST_TYPE::FLASH_FRY)) + (isUsed ? " used, " : ", ");
		co_return;
	});
	TestFolder folder;
	AppOptions options{.isHeadless = true, .isFast = true, .data = folder / "data", .script = folder / "script", .seed = 1};
	Files::Write(options.script, "wait objButtonPlay 10\ntap objButtonPlay\ngone StartGame 5\ntaught\nlevel 9 1\nend won 900 20 10 30\nwait btnGreat 10\ntap btnGreat\n"
		"wait UIDailyBonus/btnClaim 20\ntap UIDailyBonus/btnClaim\nwait UILevelGoal/btnClose 20\ntap UILevelGoal/btnClose\nsleep 1\ncount_boosters\n"
		"gift gift 21 600\nwait UIGameReward/btnClaim 10\ntap UIGameReward/btnClaim\ngone UIGameReward 10\n" // 600 seconds of quick cooking
		"wait btnNextLevel 5\ntap btnNextLevel\nwait UILevelGoal/btnPlay 10\nsleep 1\ntap UILevelGoal/btnPlay\ngone UILevelGoal 5\nsleep 8\ncount_boosters\n"
		"end won 900 20 10 30\nwait btnGreat 10\ncount_boosters\n");
	EXPECT_EQ(App::Run(options, "test", "FirstScene"), 0);
	EXPECT_EQ(seen, "4, 4 used, 4, ");
}
