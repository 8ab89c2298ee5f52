#include "game/upgrades/DataUpgrade.h"

#include "game/data/DataSyncUtils.h"
#include "game/data/DataUtils.h"

static Json ToList(const ModelUpgradeData& record) {
	Json time = record.timedv ? Json(*record.timedv) : Json();
	return Json::List({record.id, record.lvl, record.eff, record.effgp, time, record.claimdv, record.forcedv});
}

DataUpgrade::Records& DataUpgrade::GetRecords() {
	ForceLoadDictUpgradeData();
	return *dictModelUpgradeData;
}

void DataUpgrade::ForceLoadDictUpgradeData() {
	if (!dictModelUpgradeData) {
		dictModelUpgradeData = isOnlyInMemory ? Records() : DataUtils::ReadDocument<Records>(GetStorageKey());
	}
}

void DataUpgrade::LoadUpgradeDictData(const std::string& json) {
	try {
		if (auto read = Json::Read<Records>(json, GetStorageKey())) {
			dictModelUpgradeData = std::move(read);
		}
	} catch (const std::exception& error) {
		DataUtils::LogException(error);
	}
}

ModelUpgradeData DataUpgrade::GetUpgradeData(int itemId) {
	auto found = GetRecords().find(itemId);
	return found == dictModelUpgradeData->end() ? ModelUpgradeData(itemId, 1) : found->second;
}

void DataUpgrade::SaveUpgradeData(const ModelUpgradeData& record) {
	GetRecords()[record.id] = record;
	if (!isOnlyInMemory) {
		DataUtils::SetString(GetStorageKey(), ToJson(*dictModelUpgradeData));
		AddChangedData(record);
	}
}

int DataUpgrade::CountAllUpgradeMade() const {
	int sum = 0;
	if (dictModelUpgradeData) {
		for (const auto& [id, record] : *dictModelUpgradeData) {
			sum += record.lvl;
		}
	}
	return sum;
}

std::string DataUpgrade::UpgradeDataToJson() {
	Json items = Json::Object();
	for (const auto& [id, record] : GetRecords()) {
		items.Set(std::to_string(id), ToList(record));
	}
	return items.ToText();
}

void DataUpgrade::AddChangedData(const ModelUpgradeData& record) {
	DataSyncUtils::AddChangedKey(GetStorageKey(), std::to_string(record.id), ToList(record));
}

void DataUpgrade::DeleteAll() {
	DataManagerBase::DeleteAll();
	dictModelUpgradeData = Records();
	if (!isOnlyInMemory) {
		DataUtils::SetString(GetStorageKey(), "");
	}
}

void DataUpgrade::LoadAllDatas(const std::string& intText, const std::string& floatText, const std::string& stringText) {
	DataManagerBase::LoadAllDatas(intText, floatText, stringText);
	dictModelUpgradeData.reset();
}
