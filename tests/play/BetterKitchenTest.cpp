#include "engine/core/Time.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/values/Clock.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/level/GameplayManager.h"
#include "game/level/kitchen/HierachyItem.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/map/screens/MapController.h"
#include "game/quests/DailyBonusManager.h"
#include "game/tutorials/UIFocusHelper.h"
#include "tests/support/PlayGame.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

namespace {
	// The whole game: what players buy must be felt in the kitchen.
	class BetterKitchenTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ScriptPlayer::AddCommand("rich", "", [](ScriptPlayer::Words) -> Routine {
				DataManager::Instance()->GetDataRes(1)->SetCoins(1000);
				DataManager::GetDataCurrency()->SetGem(10);
				co_return;
			});
			// How long the item's first part stays in that state.
			ScriptPlayer::AddCommand("measure ITEM STATE", "", [](ScriptPlayer::Words words) -> Routine {
				HierachyItemPart* part = Gameplay::RestaurantController::Instance()->TryGetHierachyItem(words[1])->GetPart(0);
				auto isBusy = [part, state = words[2]] { return part->IsActive() && part->GetAnimationName() == state; };
				auto isOver = [isBusy] { return !isBusy(); };
				co_await Until(isBusy);
				double since = Time::real;
				co_await Until(isOver);
				seconds = Time::real - since;
			});
			ScriptPlayer::AddCommand("teflon SECONDS", "", [](ScriptPlayer::Words words) -> Routine {
				Ref<Gameplay::GameplayManager> level = Gameplay::GameplayManager::Instance();
				level->SetBoostFromMap(BOOST_TYPE::TEFLON);
				co_await Seconds(ScriptPlayer::Number(words, 1));
				level->EndBoost(BOOST_TYPE::TEFLON);
			});
			ScriptPlayer::AddCommand("look ITEM", "", [](ScriptPlayer::Words words) -> Routine {
				states.push_back(Gameplay::RestaurantController::Instance()->TryGetHierachyItem(words[1])->GetPart(0)->GetAnimationName());
				co_return;
			});
			ScriptPlayer::AddCommand("parcel", "what was ordered arrives now", [](ScriptPlayer::Words) -> Routine {
				Clock::SetDeviceTime(Clock::Now().AddMinutes(5));
				DailyBonusManager::SaveDailyBonusState(); // today's was there, and doesn't come first
				MapController::Instance()->DoCheckDeliveringItemLoop();
				co_return;
			});
			ScriptPlayer::AddCommand("lesson begins|ends", "", [](ScriptPlayer::Words words) -> Routine {
				words[1] == "begins" ? UIFocusHelper::SetFocusOne({.size = {100, 100}}) : UIFocusHelper::HideForcus();
				co_return;
			});
			ScriptPlayer::AddCommand("count", "", [](ScriptPlayer::Words) -> Routine {
				coins = Gameplay::GameplayManager::CoinByFood;
				co_return;
			});
		}

		void Play(const std::string& date, const std::string& script) {
			EXPECT_EQ(PlayGame("taught\n" + script, {.data = folder / "data", .date = date}), 0);
		}

		TestFolder folder;
		static inline double seconds = 0;
		static inline int coins = 0;
		static inline std::vector<std::string> states;
	};
}

TEST_F(BetterKitchenTest, CooksFasterAndEarnsMoreAlsoWhenTheGameWasClosedMeanwhile) {
	Play("2026/06/01 12:00:00", "level 3 1\nend won 100 0 0 20\nrich\nwait btnGreat 10\ntap btnGreat\nwait UILevelGoal/btnClose 15\ntap UILevelGoal/btnClose\n"
		"wait btnUpgrade 5\ntap btnUpgrade\nwait BunTray 5\nsleep 2\ntap BunTray\ntap UIUpgrade/btnUpgrade\nsleep 1\ntap MeatTray\ntap UIUpgrade/btnUpgrade\nsleep 1\n"
		"tap btnMachine\nsleep 1\ntap Grill\ntap UIUpgrade/btnUpgrade\nsleep 1\nquit\n");
	Play("2026/06/01 12:02:00", "wait btnOpen 15\ntap btnOpen\nwait btnOk 5\ntap btnOk\nsleep 1\nlevel 7 1\nwait BunTray 5\ntap BunTray\ntap MeatTray\nmeasure Patty cook\n"
		"wait Patty/Patty\ntap Patty/Patty\nsleep 8\ntap \"Interaction Items/Burger/Burger\"\nsleep 1\ncount\n");
	EXPECT_NEAR(seconds, 3, 0.1) << "the new grill";
	EXPECT_EQ(coins, 17) << "better buns and patties";
}

TEST_F(BetterKitchenTest, HelpsWithALostLevel) {
	Play("2026/06/01 12:00:00", "level 7 1\nend won 200 0 0 20\nrich\nwait btnGreat 10\ntap btnGreat\nsleep 2\n"
		"level 5 1\nend lost 20 0 0 3\nwait UIGameLose/btnUpgrade 10\nsleep 3\ntap UIGameLose/btnUpgrade\nwait btnMachine 5\ntap btnMachine\nsleep 2\n"
		"tap CoffeeMachine\ntap UIUpgrade/btnUpgrade\nwait btnOpen 70\ntap btnOpen\nwait btnOk 5\ntap btnOk\nsleep 2\ntap UIUpgrade/btnClose\nwait btnRetry 5\ntap btnRetry\n"
		"wait UILevelGoal/btnPlay 10\ntap UILevelGoal/btnPlay\nwait UIGoal 15\ngone UIGoal 10\nmeasure Coffee fill\n");
	EXPECT_NEAR(seconds, 3, 0.1) << "a better coffee machine";
}

// In a level it would hide the guests, and in a lesson what that points at.
TEST_F(BetterKitchenTest, IsDeliveredToWhoHasTimeForIt) {
	const std::string order = "level 3 1\nend won 100 0 0 20\nrich\nwait btnGreat 10\ntap btnGreat\nwait UILevelGoal/btnClose 15\ntap UILevelGoal/btnClose\n"
		"wait btnUpgrade 5\ntap btnUpgrade\nwait BunTray 5\nsleep 2\ntap btnMachine\nsleep 1\ntap Grill\ntap UIUpgrade/btnUpgrade\nsleep 1\ntap UIUpgrade/btnClose\n";
	auto play = [this](const std::string& script, const std::string& player) {
		EXPECT_EQ(PlayGame("taught\n" + script, {.data = folder / player, .date = "2026/06/01 12:00:00"}), 0); // no new day comes between
	};
	play(order + "wait btnNextLevel 10\ntap btnNextLevel\nwait UILevelGoal/btnPlay 10\ntap UILevelGoal/btnPlay\nsleep 0.2\nparcel\n"
		"sleep 1\ngone UIUpgradeDeliver 0.1\nwait MeatTray 20\ngone UIUpgradeDeliver 0.1\nend won 200 0 0 20\nwait btnGreat 10\ntap btnGreat\nwait btnOpen 20\n", "in a level");
	play(order + "sleep 3\nlesson begins\nparcel\nsleep 3\ngone UIUpgradeDeliver 0.1\nlesson ends\nwait btnOpen 5\n", "in a lesson");
	play(order + "sleep 3\ntap btnUpgrade\nsleep 1\nlesson begins\nparcel\nsleep 3\ngone UIUpgradeDeliver 0.1\nopen Prefabs/UI/Map/UIStore\nlesson ends\nsleep 3\n"
		"gone UIUpgradeDeliver 0.1\ntap UIStore/btnClose\nwait btnOpen 5\n", "in a lesson and in the shop, above the upgrades");
}

TEST_F(BetterKitchenTest, TeflonSavesFoodOnlyWhileItIsInUse) {
	Play("2026/06/01 12:00:00", "level 7 1\nwait MeatTray 5\ntap MeatTray\nsleep 6\nteflon 20\nlook Patty\nsleep 14\nlook Patty\n");
	EXPECT_EQ(states, (std::vector<std::string>{"ready", "burnt"}));
}
