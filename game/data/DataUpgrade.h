#pragma once

#include "game/data/DataRecordStore.h"
#include "game/data/ModelUpgradeData.h"

// The kitchen items of one restaurant that the player has upgraded: a record for each, in one document under
// "upgr_res3". The restaurant's store makes and names it; the values of the base class aren't used.
class DataUpgrade : public DataRecordStore<int, ModelUpgradeData> {
public:
	// An item without a record is at level 1. To change an item, change what this gives and save it.
	ModelUpgradeData GetUpgradeData(int itemId);
	void SaveUpgradeData(const ModelUpgradeData& record) { SaveRecord(record.id, record); }
	// The same as SaveUpgradeData.
	void SetData(const ModelUpgradeData& record) { SaveUpgradeData(record); }
	// The levels of all items that are in memory, added up.
	int CountAllUpgradeMade() const;

	// Reads them into memory, for CountAllUpgradeMade.
	void ForceLoadDictUpgradeData() { GetRecords(); }
	// Takes the records of this document in place of its own, in memory. An empty or damaged text changes nothing.
	void LoadUpgradeDictData(const std::string& json);

protected:
	// A list of its seven values.
	Json ToCloudForm(const ModelUpgradeData& record) const override;

	// --- nothing calls these yet ---
public:
	// All records, as the cloud save carries them.
	std::string UpgradeDataToJson() { return RecordsToJson(); }
};
