#include "engine/storage/Preferences.h"
#include "engine/values/Clock.h"
#include "game/data/DataSyncUtils.h"
#include "game/data/DataUpgrade.h"

#include <gtest/gtest.h>

class UpgradeStore : public testing::Test {
protected:
	void SetUp() override {
		Preferences::DeleteAll();
		DataSyncUtils::ClearSyncDatas();
		store.SetPrefix("upgr_res2");
	}
	void TearDown() override {
		Preferences::DeleteAll();
		DataSyncUtils::ClearSyncDatas();
	}

	DataUpgrade store;
};

TEST_F(UpgradeStore, KeepsWhatWasBought) {
	EXPECT_EQ(store.CountAllUpgradeMade(), 0);
	EXPECT_EQ(store.GetUpgradeData(7).lvl, 1);
	EXPECT_FALSE(Preferences::HasKey("upgr_res2")) << "looking stores nothing";

	ModelUpgradeData grill = store.GetUpgradeData(7);
	grill.lvl = 3;
	store.SaveUpgradeData(grill);
	EXPECT_EQ(Preferences::GetString("upgr_res2"),
		R"({"7":{"id":7,"lvl":3,"eff":0,"effgp":0,"timedv":null,"claimdv":0,"forcedv":0}})");
	EXPECT_EQ(store.UpgradeDataToJson(), R"({"7":[7,3,0,0,null,0,0]})");
	Json journal = Json::Parse(DataSyncUtils::ToJsonLite());
	EXPECT_EQ(Json::Parse(journal["upgr_res2"].Text())["ch"]["7"].ToText(), "[7,3,0,0,null,0,0]");

	DataUpgrade later;
	later.SetPrefix("upgr_res2");
	EXPECT_EQ(later.CountAllUpgradeMade(), 0) << "nothing is loaded yet";
	later.ForceLoadDictUpgradeData();
	EXPECT_EQ(later.CountAllUpgradeMade(), 3);
	later.DeleteAll();
	EXPECT_EQ(later.GetUpgradeData(7).lvl, 1);
	later.LoadAllDatas();
	EXPECT_EQ(later.GetUpgradeData(7).lvl, 1);
}

TEST_F(UpgradeStore, TakesOtherRecordsOnlyWhole) {
	store.LoadUpgradeDictData(R"({"4":{"id":4,"lvl":2}})");
	store.LoadUpgradeDictData("");
	store.LoadUpgradeDictData(R"({"4":{"id":4,)");
	EXPECT_EQ(store.GetUpgradeData(4).lvl, 2);
	store.LoadUpgradeDictData(R"({"5":{"id":5,"lvl":4}})");
	EXPECT_EQ(store.CountAllUpgradeMade(), 4);
	EXPECT_FALSE(Preferences::HasKey("upgr_res2"));
}

TEST(ModelUpgradeData, IsOnItsWayUntilItArrives) {
	Clock::SetManual(DateTime(2026, 5, 1, 12, 0, 0, TimeKind::Local));
	struct Case {
		std::optional<std::string> time;
		int claimed, forced;
		bool isCountdown;
	};
	for (const Case& one : {Case{"2026/05/01 12:00:01", 0, 0, true}, {"2026/05/01 12:00:00", 0, 0, false}, {"2026/05/01 12:00:01", 1, 0, false},
			 {"2026/05/01 12:00:01", 0, 1, false}, {std::nullopt, 0, 0, false}, {"", 0, 0, false}, {"1.6.2026", 0, 0, false}}) {
		ModelUpgradeData item(1, 2);
		item.timedv = one.time;
		item.claimdv = one.claimed;
		item.forcedv = one.forced;
		EXPECT_EQ(item.IsCountdown(), one.isCountdown) << one.time.value_or("none") << " " << one.claimed << one.forced;
	}
	Clock::UseSystem();
}
