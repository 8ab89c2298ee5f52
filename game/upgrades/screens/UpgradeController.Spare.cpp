#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/values/Format.h"
#include "game/upgrades/screens/UpgradeController.h"
#include "game/upgrades/screens/UpgradeItemController.h"

#include <algorithm>

void UpgradeController::UpdateRecommend() {
	const UpgradeData* next = FindRecommendData();
	for (const auto& cell : listUpgradeItemCtrl) {
		cell->SetRecommend(next && next->id == cell->currentData->id);
	}
}

void UpgradeController::ShowLockImg() {
	lockImg->SetActive(true);
}

void UpgradeController::HideLockImg() {
	lockImg->SetActive(false);
}

// --- arranging the items ---

int UpgradeController::FindMaxRow() const {
	if (!upgradeArgs.upgradeCfg || upgradeArgs.upgradeCfg->IsNullOrEmtyDatas() || GetRows().empty()) {
		return 2;
	}
	return std::ranges::max(GetRows(), {}, &UpgradeData::row).row;
}

void UpgradeController::SetNativeSizeItem() {
	for (const auto& cell : listUpgradeItemCtrl) {
		cell->SetNativeSize();
	}
}

void UpgradeController::ExportJson() const {
	std::vector<UpgradeData> rows = GetRows();
	for (UpgradeData& row : rows) {
		auto cell = std::ranges::find_if(listUpgradeItemCtrl, [&row](const auto& cell) { return cell->upgradeData->id == row.id; });
		if (cell != listUpgradeItemCtrl.end()) {
			(*cell)->ReadLayout(row);
		}
	}
	std::string folder = Format("{0}/RuntimeData/Downloaded/Restaurant/Restaurant_{1}", Files::Data(), upgradeArgs.mapId);
	Files::MakeFolder(folder);
	Files::Write(folder + "/upgrade_config.json", ToJson(UpgradeCfg{.exchangeRate = 10, .priceBarSize = 175, .datas = rows}, JsonLayout::Indented));
	Log::Info("The upgrades as they are arranged now lie in " + folder);
}
