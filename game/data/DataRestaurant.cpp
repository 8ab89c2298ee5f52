#include "game/data/DataRestaurant.h"

#include "game/analytics/GameAnalyticManager.h"
#include "game/data/BalanceReport.h"
#include "game/data/DataDecorate.h"
#include "game/data/DataManagerEvent.h"
#include "game/data/DataUpgrade.h"
#include "game/data/TableUpgrade.h"

DataRestaurant::DataRestaurant()
	: dataUpgrade(std::make_unique<DataUpgrade>())
	, dataDecorate(std::make_unique<DataDecorate>())
	, dataLevelStage(std::make_unique<DataLevelStage>()) {}

DataRestaurant::~DataRestaurant() = default;

void DataRestaurant::SetPrefix(const std::string& newPrefix) {
	DataManagerBase::SetPrefix(newPrefix);
	dataUpgrade->SetPrefix("upgr_" + newPrefix);
	dataLevelStage->SetPrefix("lvlstg_" + newPrefix);
	dataDecorate->SetPrefix("decor_" + newPrefix);
}

void DataRestaurant::DeleteAll() {
	DataManagerBase::DeleteAll();
	dataLevelStage->DeleteAll();
	dataUpgrade->DeleteAll();
	dataDecorate->DeleteAll();
}

void DataRestaurant::AddCoin(int amount, const AnalyticDatas& analyticDatas, bool raiseEvent) {
	int before = GetCoins();
	ChangeCoins(before + amount, amount, raiseEvent);
	if (amount != 0) {
		TrackCoins("CoinChange", before, amount, analyticDatas);
	}
}

void DataRestaurant::CostCoin(int amount, const AnalyticDatas& analyticDatas, bool raiseEvent) {
	int before = GetCoins();
	ChangeCoins(before - amount, amount, raiseEvent);
	if (amount != 0) {
		TrackCoins("CoinChange", before, -amount, analyticDatas);
	}
}

void DataRestaurant::SetCoin(int value, const AnalyticDatas& analyticDatas, bool raiseEvent) {
	int before = GetCoins();
	ChangeCoins(value, value, raiseEvent);
	TrackCoins("CoinForceset", before, value - before, analyticDatas);
}

void DataRestaurant::ChangeCoins(int coins, int amount, bool raiseEvent) {
	SetCoins(coins);
	if (raiseEvent) {
		DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::COINS, amount);
	}
}

void DataRestaurant::TrackCoins(const char* event, int before, int change, AnalyticDatas analyticDatas) {
	if (analyticDatas.empty()) {
		return;
	}
	AddBalanceChange(analyticDatas, change, before, GetCoins());
	analyticDatas["res_id"] = Id;
	GameAnalyticManager::TrackEvent(event, analyticDatas);
}

// --- nothing calls these yet ---

bool DataRestaurant::NeedPlayEffectInGamePlay(const std::string& itemConfigName) {
	const UpgradeData* row = TableUpgrade::GetUpgradeDataByConfigName(Id, itemConfigName, 1);
	return row && dataUpgrade->GetUpgradeData(row->id).effgp == 0;
}

void DataRestaurant::SavePlayEffectInGamePlay(const std::string& itemConfigName) {
	if (const UpgradeData* row = TableUpgrade::GetUpgradeDataByConfigName(Id, itemConfigName, 1)) {
		ModelUpgradeData item = dataUpgrade->GetUpgradeData(row->id);
		item.effgp = 1;
		dataUpgrade->SaveUpgradeData(item);
	}
}
