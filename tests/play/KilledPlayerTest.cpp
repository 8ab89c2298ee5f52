#include "engine/play/ScriptPlayer.h"
#include "engine/storage/Files.h"
#include "engine/values/Format.h"
#include "game/data/BOOST_TYPE.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/economy/HeartController.h"
#include "game/quests/DailyBonusManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/DailyQuestSegment.h"
#include "game/quests/DataDailyQuest.h"
#include "tests/play/KilledGame.h"
#include "tests/support/PlayGame.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

namespace {
	// What the player has of all that quests and the prize wheel change.
	struct Belongings {
		int coins = 0, gems = 0, boosters = 0;
		bool freeHearts = false;
		int spins = 0, points = 0;
		bool hasGift = false; // the week's first one
		std::vector<int> quests;

		static Belongings Read() {
			DataCurrency* wallet = DataManager::GetDataCurrency();
			Belongings now{.coins = DataManager::Instance()->GetRestaurantCoins(1), .gems = wallet->GetGems(), .freeHearts = HeartController::GetTotalTimeRemainInfinity() > 0,
				.spins = DataManager::Instance()->GetDataRes(1)->GetInt("count_spin"), .points = DailyQuestSegment::GetPoint(),
				.hasGift = DailyQuestSegment::IsSegmentClaimed(1), .quests = DailyQuestManager::listQuestIdsActive};
			for (int type = 0; type < int(BOOST_TYPE::BOOST_TYPE_COUNT); type++) {
				now.boosters += wallet->GetBooster(BOOST_TYPE(type));
			}
			return now;
		}
	};

	// The whole game is killed while something is being celebrated.
	class KilledPlayerTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ScriptPlayer::AddCommand("get_far", "", [](ScriptPlayer::Words) -> Routine {
				GetFar();
				co_return;
			});
			ScriptPlayer::AddCommand("look_into_purse", "", [](ScriptPlayer::Words) -> Routine {
				purse = Belongings::Read();
				co_return;
			});
		}

		// All three quests are done, and the next one that is claimed brings the week's first gift.
		static void GetFar() {
			DataManager::Instance()->SetRestaurantLevels(1, 17);
			DataManager::Instance()->GetDataRes(1)->SetCoins(5000);
			DailyBonusManager::SaveDailyBonusState();
			DailyQuestManager::DoInit();
			auto* store = DataManager::Get<DataDailyQuest>();
			for (int id : DailyQuestManager::listQuestIdsActive) {
				DailyQuestModel model = store->GetModelData(id);
				model.score = 100;
				store->SaveModelState(model);
			}
			store->SetInt("segment_point", 2);
		}

		// From the map on, until that many seconds after the last touch. Then the player comes back and has a look.
		Belongings PlayAndDie(const std::string& script, float seconds) {
			TestFolder folder;
			Files::MakeFolder(folder / "data");
			EXPECT_EQ(PlayGame("taught\nget_far\nquit\n", {.data = folder / "data"}), 0);
			KilledGame::Play(folder / "data", Format("wait UILevelGoal/btnClose 20\nsleep 1\ntap UILevelGoal/btnClose\n{0}sleep {1}\ndie\n", script, seconds));
			EXPECT_EQ(PlayGame("wait UILevelGoal 20\nlook_into_purse\n", {.data = folder / "data"}), 0);
			return purse;
		}

		static inline Belongings purse;
	};

	constexpr float MOMENTS[] = {0, 1, 5}; // at the touch, while something turns or flies, and after it
}

TEST_F(KilledPlayerTest, HasPaidForASpinAndKeepsItsPrize) {
	const Belongings before = PlayAndDie("", 0);
	std::set<std::vector<int>> prizes;
	for (float moment : MOMENTS) {
		SCOPED_TRACE(moment);
		Belongings now = PlayAndDie("open Prefabs/UI/Map/UISpinWheel\nwait btnSpin 10\nsleep 1\ntap btnSpin\n", moment);
		EXPECT_EQ(now.spins, 1);
		EXPECT_EQ(now.coins, 4500);
		prizes.insert({now.gems, now.boosters, now.freeHearts});
	}
	EXPECT_EQ(prizes.size(), 1u) << "the same, whenever the game ends";
	EXPECT_FALSE(prizes.contains({before.gems, before.boosters, before.freeHearts})) << "nothing was won";
}

TEST_F(KilledPlayerTest, IsPaidForAQuestOnce) {
	for (float moment : MOMENTS) {
		SCOPED_TRACE(moment);
		Belongings now = PlayAndDie("open Prefabs/UI/Achievement/UIDailyQuest\nwait UIDailyQuest/btnClaim 10\nsleep 1\ntap UIDailyQuest/btnClaim\n", moment);
		EXPECT_EQ(now.coins, 5150);
		EXPECT_EQ(now.gems, 2);
		EXPECT_EQ(now.points, 3);
		EXPECT_TRUE(now.hasGift);
		ASSERT_EQ(now.quests.size(), 3u);
		EXPECT_NE(now.quests[0], 50) << "it gives way to the next step";
		EXPECT_EQ(now.quests[1], 53);
	}
}
