#include "tests/game/data/DataStores.h"

#include "engine/storage/Files.h"
#include "engine/values/Clock.h"
#include "game/data/DataDecorate.h"
#include "game/data/DataManagerEvent.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"
#include "game/data/TableUpgrade.h"
#include "game/level/GameplayManager.h"

TEST_F(DataStores, KeepsTheBestOfEachRestaurant) {
	EXPECT_EQ(manager->GetRestaurantLevels(2), 0);
	manager->SetRestaurantLevels(2, 7);
	manager->SetRestaurantLevels(2, 5);
	manager->SetLevelStage(2, 4, 2);
	manager->SetLevelStage(2, 4, 1);
	manager->SetLevelStage(2, 5, 1);
	manager->SetLevelStage(2, 9, 3); // not passed yet
	manager->AddRestaurantKeys(2, 3);
	manager->AddRestaurantKeys(2, 4);
	Restart();
	EXPECT_EQ(manager->GetRestaurantLevels(2), 7);
	EXPECT_EQ(manager->GetLevelStage(2, 4), 2);
	EXPECT_EQ(manager->CountLevelsByStage(2, 1), 2);
	EXPECT_EQ(manager->CountLevelsByStage(2, 2), 1);
	EXPECT_EQ(manager->GetRestaurantKeys(2), 7);

	manager->GetDataRes(2)->dataDecorate->SaveRecord(3, {.id = 3, .use = 1});
	manager->GetDataRes(2)->DeleteAll();
	EXPECT_EQ(manager->GetRestaurantLevels(2), 0);
	EXPECT_EQ(manager->GetLevelStage(2, 4), 0);
	EXPECT_EQ(manager->GetDataRes(2)->dataDecorate->FindRecord(3), nullptr);
	Restart();
	EXPECT_EQ(manager->GetDataRes(2)->dataDecorate->FindRecord(3), nullptr);

	manager->SetRestaurantLevels(2, 2'000'000'000); // a damaged save: many go through them all
	EXPECT_EQ(manager->GetRestaurantLevels(2), 1000);
}

TEST_F(DataStores, FindsTheNewestRestaurantInTheOrderOfTheMap) {
	EXPECT_EQ(manager->GetNewestResId(), 1);
	manager->GetDataRes(5)->SetUnlockState(1);
	manager->GetDataRes(1)->SetUnlockState(1);
	manager->GetDataRes(9)->SetUnlockState(1); // not on the map
	EXPECT_EQ(manager->GetNewestResId(), 5);
	EXPECT_EQ(manager->GetNewestResData()->Id, 5);
	APIItemMapSupport::GetConfigureMap({});
	EXPECT_EQ(manager->GetNewestResId(), 1);
}

TEST_F(DataStores, StartsReplaysBehindTheMap) {
	EXPECT_EQ(manager->GetRestaurantReplayLevelsWithCheck(1), 61);
	EXPECT_EQ(manager->GetRestaurantReplayLevels(1), 61);
	manager->SetRestaurantReplayLevels(1, 70);
	EXPECT_EQ(manager->GetRestaurantReplayLevelsWithCheck(1), 70);
}

TEST_F(DataStores, ChangesCoinsAndTellsTheScreens) {
	std::string heard;
	DataManagerEvent::onCurrencyChange.Add(manager, [&](DATA_CURRENCY type, int amount) {
		heard += (type == DATA_CURRENCY::COINS ? "coins " : "gems ") + std::to_string(amount) + " at " +
			std::to_string(manager->GetRestaurantCoins(3)) + ", ";
	});
	manager->AddRestaurantCoins(3, 40);
	manager->MinusRestaurantCoins(3, 100);
	manager->SetRestaurantCoins(3, 7);
	manager->AddRestaurantCoins(3, 1, {}, false);
	EXPECT_EQ(heard, "coins 40 at 40, coins 100 at -60, coins 7 at 7, ");
	EXPECT_EQ(manager->GetRestaurantCoins(3), 8);
}

// The table of a restaurant's upgrades, in a folder in place of the game's own content.
class KitchenLevels : public DataStores {
protected:
	void SetUp() override {
		DataStores::SetUp();
		Files::SetContent(folder / "content");
		Clock::SetManual(DateTime(2026, 5, 1, 12, 0, 0, TimeKind::Local));
	}
	void Write(const std::string& table) {
		std::string tables = folder / "content/resources/RuntimeData/Downloaded/RestaurantV2/Restaurant_1";
		Files::MakeFolder(tables);
		Files::Write(tables + "/upgrade_config.json", table);
		TableUpgrade::ClearAllDictData();
	}
};

TEST_F(KitchenLevels, FollowWhatWasBoughtAndDelivered) {
	EXPECT_EQ(manager->GetUpgradeDataByConfigName(1, "grill"), 1) << "no table";
	Write(R"({"datas":[{"id":4,"configName":"grill","level":1},{"id":4,"configName":"grill","level":2},
		{"id":4,"configName":"grill","level":3,"waittingTime":60,"targetIds":[9]},
		{"id":9,"configName":"flame","level":1,"hide":1},{"id":8,"configName":"lost","level":1,"hide":1}]})");
	struct Case {
		const char* item;
		ModelUpgradeData record;
		int level;
	};
	ModelUpgradeData underway(4, 3);
	underway.timedv = "2026/05/01 12:00:30";
	ModelUpgradeData arrived = underway;
	arrived.timedv = "2026/05/01 11:59:59";
	ModelUpgradeData forced = underway;
	forced.forcedv = 1;
	for (const Case& one : {Case{"grill", {4, 1}, 1}, {"grill", {4, 2}, 2}, {"grill", underway, 2}, {"grill", arrived, 3}, {"grill", forced, 3},
			 {"grill", {4, 8}, 3}, {"grill", {4, 0}, 1}, {"flame", {4, 2}, 2}, {"lost", {8, 2}, 1}, {"pan", {4, 2}, 1}}) {
		manager->GetDataRes(1)->dataUpgrade->SaveUpgradeData(one.record);
		EXPECT_EQ(manager->GetUpgradeDataByConfigName(1, one.item), one.level) << one.item << ToJson(one.record);
	}

	EXPECT_TRUE(manager->NeedPlayEffectInGamePlay(1, "grill"));
	manager->SavePlayEffectInGamePlay(1, "grill");
	EXPECT_FALSE(manager->NeedPlayEffectInGamePlay(1, "grill"));
	EXPECT_FALSE(manager->NeedPlayEffectInGamePlay(1, "pan"));
	EXPECT_EQ(manager->GetItemUpgradeData(1, 4), 2) << "nothing else changed";
}

TEST_F(KitchenLevels, RiseWithTheLevelInAnEvent) {
	Write(R"({"isEventRest":1,"datas":[{"id":4,"configName":"grill","level":1},{"id":4,"configName":"grill","level":2,"recommend":5},
		{"id":4,"configName":"grill","level":3,"recommend":9}]})");
	for (auto [played, level] : std::vector<std::pair<int, int>>{{1, 1}, {5, 2}, {8, 2}, {9, 3}}) {
		Gameplay::GameplayManager::CurrentLevel = played;
		EXPECT_EQ(manager->GetUpgradeDataByConfigName(1, "grill"), level) << played;
	}
	Gameplay::GameplayManager::CurrentLevel = 1;
}
