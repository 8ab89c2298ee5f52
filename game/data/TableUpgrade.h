#pragma once

#include "engine/core/OfRun.h"
#include "game/data/UpgradeCfg.h"

#include <map>
#include <memory>

// The upgrade tables of all restaurants, read when first asked for and then kept for everybody. Rows are pointers into a
// table: within one call that is safe; to keep one, keep its table from GetUpgradeCfg or a copy.
class TableUpgrade {
public:
	static constexpr const char* UPGRADE_CONFIG_FILE_NAME = "upgrade_config.json";

	// Null when the restaurant's table can't be read.
	static std::shared_ptr<const UpgradeCfg> GetUpgradeCfg(int resId);
	// The same, always read anew.
	static std::shared_ptr<const UpgradeCfg> ParseUpgradeDatas(int restaurantId);
	// Null without a table or rows.
	static const std::vector<UpgradeData>* GetAllUpgradeDataByResId(int restaurantId);
	// The same, but none instead of null.
	static const std::vector<UpgradeData>& GetRows(int restaurantId);

	// Null when there is no such row.
	static const UpgradeData* GetUpgradeDataById(int restaurantId, int itemId, int level);

	// Forget what was read, so that tables which were downloaded anew are read next.
	static void ClearDataForRest(int restId);
	static void ClearAllDictData();

private:
	static OfRun<std::map<int, std::shared_ptr<const UpgradeCfg>>> allDatas;

	// --- nothing calls these yet ---
public:
	// These give null when there is no such row.
	static const UpgradeData* GetUpgradeDataByConfigName(int restaurantId, std::string_view configName, int level);
	// The row of the level that the player has.
	static const UpgradeData* GetCurrentUpgradeDataByConfigName(int restaurantId, std::string_view configName);
};
