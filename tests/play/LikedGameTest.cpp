#include "game/data/DataCurrency.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "tests/play/WinDiner.h"
#include "tests/support/PlayGame.h"

#include <gtest/gtest.h>

// A player who has just passed the diner's 14th level.
TEST(LikedGame, ThanksAndAsksOnTheMap) {
	static int gems;
	ScriptPlayer::AddCommand("reach", "", [](ScriptPlayer::Words) -> Routine {
		WinDiner(14, 9);
		co_return;
	});
	ScriptPlayer::AddCommand("count_gems", "", [](ScriptPlayer::Words) -> Routine {
		gems = DataManager::GetDataCurrency()->GetGems() - gems;
		co_return;
	});
	ScriptPlayer::AddCommand("publish", "in a store, with an address for letters", [](ScriptPlayer::Words) -> Routine {
		while (!GameConfigManager::FindGlobal()) {
			co_await NextFrame();
		}
		GameConfigManager::Instance()->tableGlobal->link_app_android = "https://store.example";
		GameConfigManager::Instance()->tableGlobal->link_email = "help@brindle.example";
		co_return;
	});
	TestFolder folder;
	ASSERT_EQ(PlayGame("taught\nwait MeatTray 10\nreach\nsleep 1\n", {.data = folder}), 0);
	EXPECT_EQ(PlayGame("close_until UIRate\npublish\ncount_gems\ntap UIRate/btnClose\ncount_gems\nwait UIRateNew/btnRateNormal 5\ntap UIRateNew/btnRateNormal\n"
		"wait UIMsgBox/btnYes 5\ntap UIMsgBox/btnYes\ngone UIMsgBox\n", {.data = folder}), 0);
	EXPECT_EQ(gems, 10);
	EXPECT_EQ(PlayGame("publish\nsleep 15\ngone UIRate 0\ngone UIRateNew 0\n", {.data = folder}), 0) << "it asks again after many levels";

	TestFolder another;
	ASSERT_EQ(PlayGame("taught\nwait MeatTray 10\nreach\nsleep 1\n", {.data = another}), 0);
	EXPECT_EQ(PlayGame("close_until UIRate\ntap UIRate/btnClose\nwait UILevelGoal/btnPlay 15\n", {.data = another}), 0) << "nobody has published it: the map goes on";
}
