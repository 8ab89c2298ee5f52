#include "game/data/UpgradeCfg.h"

#include <algorithm>

int UpgradeCfg::UpgradeNumber(const std::vector<UpgradeData>* rows, std::string_view configName) {
	if (!rows) {
		return 3;
	}
	return int(std::count_if(rows->begin(), rows->end(), [&](const UpgradeData& row) { return row.configName == configName; }));
}
