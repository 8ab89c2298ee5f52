#include "game/data/DataCurrency.h"

#include "engine/values/Clock.h"
#include "game/data/BOOST_TYPE.h"
#include "game/data/DataManagerEvent.h"
#include "game/data/DataRestaurant.h"
#include "game/foundation/EventManager.h"
#include "tests/game/data/DataStores.h"

class Wallet : public DataStores {
protected:
	void SetUp() override {
		DataStores::SetUp();
		wallet = DataManager::GetDataCurrency();
		DataManagerEvent::onCurrencyChange.Add(manager, [this](DATA_CURRENCY type, int amount) {
			heard += (type == DATA_CURRENCY::GEMS ? "gems " : "coins ") + std::to_string(amount) + " ";
		});
	}

	DataCurrency* wallet = nullptr;
	std::string heard;
};

TEST_F(Wallet, HoldsTheStockOfANewPlayer) {
	EXPECT_EQ(wallet->GetGems(), 0);
	EXPECT_EQ(wallet->GetHeart(), 5);
	std::vector<int> boosters;
	for (int type = -1; type <= 11; type++) {
		boosters.push_back(wallet->GetBooster(BOOST_TYPE(type)));
	}
	EXPECT_EQ(boosters, (std::vector{0, 1, 1, 4, 0, 3, 3, 0, 0, 4, 4, 0, 0}));
	EXPECT_EQ(Preferences::GetString("cr_i"),
		R"({"ht":5,"mmb":1,"tlb":1,"ffb":4,"llb":0,"hhb":3,"grb":3,"nmtb":0,"nmcb":0,"combo":4,"hphb":4,"nscb":0})");
}

TEST_F(Wallet, NeverFallsBelowZero) {
	wallet->AddGem(30);
	wallet->CostGem(50);
	EXPECT_EQ(wallet->GetGems(), 0);
	wallet->SetGem(-5);
	EXPECT_EQ(wallet->GetGems(), 0);
	wallet->AddGem(7, {}, false);
	wallet->SetHeart(-1);
	EXPECT_EQ(wallet->GetHeart(), 0);
	wallet->MinusBooster(BOOST_TYPE::TEFLON, 9);
	EXPECT_EQ(wallet->GetBooster(BOOST_TYPE::TEFLON), 0);
	wallet->AddBooster(BOOST_TYPE::TEFLON, 2);
	wallet->SetBooster(BOOST_TYPE::BOOST_TYPE_COUNT, 3);
	EXPECT_EQ(heard, "gems 30 gems 50 gems -5 gems 1 ");
	Restart();
	EXPECT_EQ(DataManager::GetDataCurrency()->GetGems(), 7);
	EXPECT_EQ(DataManager::GetDataCurrency()->GetBooster(BOOST_TYPE::TEFLON), 2);
}

TEST_F(Wallet, CountsBoostersEarnedAndSpentForReports) {
	AnalyticDatas datas = {{"location", "MAP"}};
	wallet->AddBooster(BOOST_TYPE::HAPPY_HOUR, 1);
	wallet->AddBooster(BOOST_TYPE::HAPPY_HOUR, 1, datas);
	wallet->AddBooster(BOOST_TYPE::HAPPY_HOUR, 1, datas, CURRENCY_CHANGE_TYPE::PURCHASE);
	wallet->MinusBooster(BOOST_TYPE::HAPPY_HOUR, 1, datas);
	wallet->MinusBooster(BOOST_TYPE::HAPPY_HOUR, 1, datas);
	EXPECT_EQ(Preferences::GetString("common_i"), R"({"boost_earn_happy_hour":1,"boost_spent_happy_hour":2})");
}

TEST_F(Wallet, KeepsBoostersFreeForAWhile) {
	Clock::SetManual(DateTime(2026, 5, 1, 12, 0, 0, TimeKind::Local));
	int changes = 0;
	EventManager::onBoosterUnlimitChange.Add(manager, [&changes] { changes++; });
	EXPECT_EQ(wallet->GetBoosterUnlimit(BOOST_TYPE::TEFLON), 0);
	wallet->AddBoosterUnlimit(BOOST_TYPE::TEFLON, 3600);
	wallet->AddBoosterUnlimit(BOOST_TYPE::TEFLON, 3600);
	EXPECT_EQ(wallet->GetString("tlb_u"), "2026/05/01 14:00:00");
	EXPECT_EQ(wallet->GetBoosterUnlimit(BOOST_TYPE::TEFLON), 7200);
	wallet->SetBoosterUnlimit(BOOST_TYPE::TEFLON, 60);
	Clock::Advance(59);
	EXPECT_TRUE(wallet->IsBoosterUnlimit(BOOST_TYPE::TEFLON));
	Clock::Advance(2.5);
	EXPECT_EQ(wallet->GetBoosterUnlimit(BOOST_TYPE::TEFLON), -1);
	wallet->AddBoosterUnlimit(BOOST_TYPE::TEFLON, 3600);
	EXPECT_EQ(wallet->GetString("tlb_u"), "2026/05/01 13:01:01") << "from now, not from when the old time ended";
	wallet->SetString("tlb_u", "5/1/2099 12:00:00 PM");
	EXPECT_EQ(wallet->GetBoosterUnlimit(BOOST_TYPE::TEFLON), 0);
	EXPECT_EQ(changes, 4);

	for (BOOST_TYPE never : {BOOST_TYPE::LOLLIPOP, BOOST_TYPE::NSC, BOOST_TYPE::BOOST_TYPE_COUNT}) {
		wallet->AddBoosterUnlimit(never, 3600);
		EXPECT_EQ(wallet->GetBoosterUnlimit(never), 0);
	}
	EXPECT_EQ(changes, 4);
	Clock::UseSystem();
}

TEST_F(Wallet, KnowsTheNewestLevel) {
	manager->GetDataRes(2)->SetUnlockState(1);
	manager->SetRestaurantLevels(2, 14);
	EXPECT_EQ(wallet->GetNewestRestId(), 2);
	EXPECT_EQ(wallet->GetNewestLevel(), 14);
	EXPECT_EQ(Preferences::GetString("cr_i"), R"({"n_restid":2,"n_lvl":14})");
}
