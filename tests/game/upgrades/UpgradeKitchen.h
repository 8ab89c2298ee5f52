#pragma once

#include "engine/values/Clock.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataUpgrade.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/data/TableUpgrade.h"
#include "tests/game/data/GameContent.h"

// Restaurant 2 is open, and has this to upgrade. The player has no coins and no gems.
//
//	id  item    tab         from level  levels  coins     gems  seconds  recommended
//	1   buns    ingredient  1           3       120, 450  0, 2  0, 60    2, 3
//	3   salad   ingredient  6           2       150       0     0        1
//	6   grill   machine     1           3       250, 900  1, 3  60, 300  4, 5     takes 7 along, which is hidden
class UpgradeKitchen : public GameContent {
protected:
	static constexpr int REST = 2, BUNS = 1, SALAD = 3, GRILL = 6, SECOND_GRILL = 7;

	void SetUp() override {
		GameContent::SetUp();
		Clock::SetManual(DateTime(2026, 5, 1, 10, 0, 0, TimeKind::Local));
		settings = std::make_shared<TableGlobal>();
		settings->upgradeCfg = {REST, 4, 1};
		UseSettings();
		WriteTable(REST, {.previousMulti = "x_", .datas = std::vector<UpgradeData>{
			{.id = BUNS, .configName = "buns", .level = 1, .unlockAt = 1},
			{.id = BUNS, .configName = "buns", .level = 2, .costCoin = 120, .recommend = 2, .unlockAt = 1},
			{.id = BUNS, .configName = "buns", .level = 3, .costCoin = 450, .costGem = 2, .waittingTime = 60, .recommend = 3, .unlockAt = 1},
			{.id = SALAD, .configName = "salad", .level = 1, .unlockAt = 6},
			{.id = SALAD, .configName = "salad", .level = 2, .costCoin = 150, .recommend = 1, .unlockAt = 6},
			{.id = SECOND_GRILL, .configName = "grill2", .level = 1, .unlockAt = 4, .hide = 1, .tab = UpgradeTab::Machine},
			{.id = SECOND_GRILL, .configName = "grill2", .level = 2, .unlockAt = 4, .hide = 1, .tab = UpgradeTab::Machine},
			{.id = GRILL, .configName = "grill", .level = 1, .targetIds = {SECOND_GRILL}, .unlockAt = 1, .tab = UpgradeTab::Machine},
			{.id = GRILL, .configName = "grill", .level = 2, .costCoin = 250, .costGem = 1, .waittingTime = 60, .targetIds = {SECOND_GRILL},
				.recommend = 4, .unlockAt = 1, .tab = UpgradeTab::Machine},
			{.id = GRILL, .configName = "grill", .level = 3, .costCoin = 900, .costGem = 3, .waittingTime = 300, .targetIds = {SECOND_GRILL},
				.recommend = 5, .unlockAt = 1, .tab = UpgradeTab::Machine},
		}});
		GetRest()->SetUnlockState(1);
		DataManager::GetDataCurrency()->SetGem(0);
	}

	void UseSettings() { Node::Create("GameConfigManager")->Add<GameConfigManager>()->tableGlobal = settings; }
	void WriteTable(int restaurant, const UpgradeCfg& table) {
		Write("content/resources/RuntimeData/Downloaded/RestaurantV2/Restaurant_" + std::to_string(restaurant) + "/upgrade_config.json", ToJson(table));
		TableUpgrade::ClearAllDictData();
	}

	std::shared_ptr<DataRestaurant> GetRest() { return manager->GetDataRes(REST); }
	ModelUpgradeData GetRecord(int item) { return GetRest()->dataUpgrade->GetUpgradeData(item); }
	void SetLevel(int item, int level) { GetRest()->dataUpgrade->SaveUpgradeData({item, level}); }
	// Buys a level that arrives at this time, told as players' saves do.
	void Order(int item, int level, const std::string& time) {
		ModelUpgradeData record(item, level);
		record.timedv = time;
		GetRest()->dataUpgrade->SaveUpgradeData(record);
	}

	std::shared_ptr<TableGlobal> settings;
};
