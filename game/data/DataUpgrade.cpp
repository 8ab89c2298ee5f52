#include "game/data/DataUpgrade.h"

ModelUpgradeData DataUpgrade::GetUpgradeData(int itemId) {
	const ModelUpgradeData* record = FindRecord(itemId);
	return record ? *record : ModelUpgradeData(itemId, 1);
}

int DataUpgrade::CountAllUpgradeMade() const {
	int sum = 0;
	if (records) {
		for (const auto& [id, record] : *records) {
			sum += record.lvl;
		}
	}
	return sum;
}

void DataUpgrade::LoadUpgradeDictData(const std::string& json) {
	try {
		if (auto read = Json::Read<Records>(json, GetRecordKey())) {
			records = std::move(read);
		}
	} catch (const std::exception& error) {
		DataUtils::LogException(error);
	}
}

Json DataUpgrade::ToCloudForm(const ModelUpgradeData& record) const {
	Json time = record.timedv ? Json(*record.timedv) : Json();
	return Json::List({record.id, record.lvl, record.eff, record.effgp, time, record.claimdv, record.forcedv});
}
