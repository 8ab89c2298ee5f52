#include "game/data/DataManager.h"

#include "game/data/APIItemMapSupport.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataSyncUtils.h"
#include "game/data/DataUpgrade.h"
#include "game/data/PlayedLevel.h"
#include "game/data/TableUpgrade.h"

#include <algorithm>

REGISTER(DataManager)

DataManager::DataManager() : dataModel(std::make_unique<DataModel>()) {}

DataManager::~DataManager() = default;

void DataManager::OnCreate() {
	Base::OnCreate();
	DataSyncUtils::RecoverUnsent();
}

DataModel* DataManager::GetDataModel() {
	return IsInstanced() ? Instance()->dataModel.get() : nullptr;
}

std::shared_ptr<DataRestaurant> DataManager::GetDataRes(int restId) {
	std::shared_ptr<DataRestaurant>& restaurant = dataModel->restaurants[restId];
	if (!restaurant) {
		restaurant = std::make_shared<DataRestaurant>();
		restaurant->Id = restId;
		restaurant->SetPrefix("res" + std::to_string(restId));
	}
	return restaurant;
}

int DataManager::GetNewestResId() {
	int newest = 1;
	for (int restId : APIItemMapSupport::ListIdMap) {
		if (GetDataRes(restId)->GetUnlockState() == 1) {
			newest = restId;
		}
	}
	return newest;
}

int DataManager::GetRestaurantLevels(int restId) {
	return GetDataRes(restId)->GetLevels();
}

void DataManager::SetRestaurantLevels(int restId, int level) {
	if (level >= GetRestaurantLevels(restId)) {
		GetDataRes(restId)->SetLevels(level);
	}
}

int DataManager::GetRestaurantKeys(int restId) {
	return GetDataRes(restId)->GetTotalKeys();
}

void DataManager::SetRestaurantKeys(int restId, int keys) {
	GetDataRes(restId)->SetTotalKeys(keys);
}

void DataManager::AddRestaurantKeys(int restId, int keys) {
	SetRestaurantKeys(restId, GetRestaurantKeys(restId) + keys);
}

int DataManager::GetRestaurantCoins(int restId) {
	return GetDataRes(restId)->GetCoins();
}

void DataManager::SetRestaurantCoins(int restId, int coins, const AnalyticDatas& analyticDatas, bool raiseEvent) {
	GetDataRes(restId)->SetCoin(coins, analyticDatas, raiseEvent);
}

void DataManager::AddRestaurantCoins(int restId, int amount, const AnalyticDatas& analyticDatas, bool raiseEvent) {
	GetDataRes(restId)->AddCoin(amount, analyticDatas, raiseEvent);
}

void DataManager::MinusRestaurantCoins(int restId, int amount, const AnalyticDatas& analyticDatas, bool raiseEvent) {
	GetDataRes(restId)->CostCoin(amount, analyticDatas, raiseEvent);
}

int DataManager::GetRestaurantReplayLevels(int restId) {
	return GetDataRes(restId)->GetReplayLevels();
}

int DataManager::GetRestaurantReplayLevelsWithCheck(int restId) {
	int first = APIItemMapSupport::GetMaxLevelRestaurant(restId) + 1;
	int level = GetRestaurantReplayLevels(restId);
	if (level < first) {
		SetRestaurantReplayLevels(restId, first);
		return first;
	}
	return level;
}

void DataManager::SetRestaurantReplayLevels(int restId, int level) {
	GetDataRes(restId)->SetReplayLevels(level);
}

int DataManager::GetLevelStage(int restId, int level) {
	return GetDataRes(restId)->dataLevelStage->GetInt(std::to_string(level), 0);
}

void DataManager::SetLevelStage(int restId, int level, int stage) {
	if (stage >= GetLevelStage(restId, level)) {
		GetDataRes(restId)->dataLevelStage->SetInt(std::to_string(level), stage);
	}
}

int DataManager::CountLevelsByStage(int restId, int stage) {
	std::shared_ptr<DataRestaurant> restaurant = GetDataRes(restId);
	int count = 0;
	for (int level = 1, last = restaurant->GetLevels(); level <= last; level++) {
		count += restaurant->dataLevelStage->GetInt(std::to_string(level)) >= stage ? 1 : 0;
	}
	return count;
}

int DataManager::GetItemUpgradeData(int restId, int itemId) {
	return GetDataRes(restId)->dataUpgrade->GetUpgradeData(itemId).lvl;
}

namespace {
	using Rows = std::vector<const UpgradeData*>;

	Rows FindRows(const std::vector<UpgradeData>& all, const std::string& configName) {
		Rows rows;
		for (const UpgradeData& row : all) {
			if (row.configName == configName) {
				rows.push_back(&row);
			}
		}
		return rows;
	}

	// The rows of the item that raises a hidden one, or of one further down that raises that item in turn; none when no item does.
	Rows FindRowsThatRaise(const std::vector<UpgradeData>& all, const Rows& hidden) {
		Rows rows = hidden;
		bool isFound = false;
		for (const UpgradeData& row : all) {
			if (std::find(row.targetIds.begin(), row.targetIds.end(), rows[0]->id) != row.targetIds.end()) {
				rows = FindRows(all, row.configName);
				isFound = true;
			}
		}
		return isFound ? rows : Rows();
	}

	// In an event restaurant items rise with the level being played.
	int LevelInEvent(const Rows& rows) {
		int highest = 0;
		for (const UpgradeData* row : rows) {
			if (row->recommend <= PlayedLevel::CurrentLevel) {
				highest = std::max(highest, row->level);
			}
		}
		return highest > 0 ? highest : 1;
	}

	int LevelDelivered(const Rows& rows, const ModelUpgradeData& item) {
		auto row = std::find_if(rows.begin(), rows.end(), [&](const UpgradeData* row) { return row->level == item.lvl; });
		bool isOnItsWay = item.lvl > 1 && row != rows.end() && (*row)->waittingTime > 0 && item.IsCountdown();
		return std::clamp(isOnItsWay ? item.lvl - 1 : item.lvl, 1, int(rows.size())); // a save may have a level that the table lacks
	}
}

int DataManager::GetUpgradeDataByConfigName(int restId, const std::string& configName) {
	std::shared_ptr<const UpgradeCfg> config = TableUpgrade::GetUpgradeCfg(restId);
	if (!config || !config->datas) {
		return 1;
	}
	Rows rows = FindRows(*config->datas, configName);
	if (!rows.empty() && rows[0]->hide == 1) {
		rows = FindRowsThatRaise(*config->datas, rows);
	}
	if (rows.empty()) {
		return 1;
	}
	if (config->isEventRest == 1) {
		return LevelInEvent(rows);
	}
	return LevelDelivered(rows, GetDataRes(restId)->dataUpgrade->GetUpgradeData(rows[0]->id));
}

// --- nothing calls these yet ---

bool DataManager::NeedPlayEffectInGamePlay(int restId, const std::string& itemConfigName) {
	return GetDataRes(restId)->NeedPlayEffectInGamePlay(itemConfigName);
}

void DataManager::SavePlayEffectInGamePlay(int restId, const std::string& itemConfigName) {
	GetDataRes(restId)->SavePlayEffectInGamePlay(itemConfigName);
}
