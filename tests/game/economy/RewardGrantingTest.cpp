#include "game/data/DataCurrency.h"
#include "game/data/DataManagerEvent.h"
#include "game/data/DataRestaurant.h"
#include "game/economy/GameUtils.Rewards.h"
#include "game/economy/HeartController.h"
#include "game/level/GameplayManager.h"
#include "game/tour/WorldTourHeartController.h"
#include "tests/game/data/DataStores.h"

class RewardGranting : public DataStores {
protected:
	void SetUp() override {
		DataStores::SetUp();
		manager->GetDataRes(2)->SetUnlockState(1);
		manager->GetDataRes(5)->SetUnlockState(1); // but nobody has downloaded it
		Gameplay::GameplayManager::CurrentRestaurant = 5;
		DataManagerEvent::onCurrencyChange.Add(manager, [this](DATA_CURRENCY, int) { changes++; });
	}

	static GameRewards Read(std::string_view lines) { return *Json::Read<GameRewards>(R"({"config":)" + std::string(lines) + "}"); }

	int changes = 0;
};

TEST_F(RewardGranting, ReachesTheRightPurse) {
	GameUtils::SaveGameRewards(Read(R"([{"quantity":100,"resId":-2},{"quantity":20,"resId":-1},{"quantity":10},{"quantity":7,"resId":1},{"type":1,"quantity":4},
		{"type":18,"quantity":2},{"type":24,"quantity":600},{"type":24,"quantity":600},{"type":11,"quantity":3},{"type":16,"quantity":900},{"type":1,"quantity":-2}])"),
		false);
	EXPECT_EQ(manager->GetRestaurantCoins(5), 100) << "the one being played";
	EXPECT_EQ(manager->GetRestaurantCoins(2), 30) << "the newest that can be played";
	EXPECT_EQ(manager->GetRestaurantCoins(1), 7);
	EXPECT_EQ(DataManager::GetDataCurrency()->GetGems(), 4);
	EXPECT_EQ(DataManager::GetDataCurrency()->GetBooster(BOOST_TYPE::HAPPY_HAND), 4 + 2);
	EXPECT_NEAR(DataManager::GetDataCurrency()->GetBoosterUnlimit(BOOST_TYPE::COMBO), 1200, 2);
	EXPECT_NEAR(WorldTourHeartController::GetTotalTimeRemainInfinity(), 900, 2);
	EXPECT_FALSE(HeartController::CheckHasTimeInfinity()) << "the tour has its own";
	EXPECT_EQ(changes, 0) << "the top bar waits for the icons";

	GameUtils::SaveGameRewards(Read(R"([{"type":1,"quantity":1}])"));
	EXPECT_EQ(changes, 2);
}

TEST_F(RewardGranting, SetsWhatTheServerCorrects) {
	DataManager::GetDataCurrency()->AddGem(50);
	manager->AddRestaurantCoins(2, 900);
	GameUtils::SaveForceGameRewards(Read(R"([{"type":1,"quantity":0},{"quantity":40,"resId":-1},{"type":2,"quantity":9},{"type":3,"quantity":-1}])"));
	EXPECT_EQ(DataManager::GetDataCurrency()->GetGems(), 0);
	EXPECT_EQ(manager->GetRestaurantCoins(2), 40);
	EXPECT_EQ(DataManager::GetDataCurrency()->GetBooster(BOOST_TYPE::MONEY_MAKER), 9);
	EXPECT_EQ(DataManager::GetDataCurrency()->GetBooster(BOOST_TYPE::TEFLON), 1) << "untouched";
}
