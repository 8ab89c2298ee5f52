#pragma once

#include "game/data/DataManagerBase.h"
#include "game/upgrades/ModelUpgradeData.h"

#include <map>
#include <optional>

// The kitchen items of one restaurant that the player has upgraded: a record for each, in one document under
// "upgr_res3". The restaurant's store makes and names it; the values of the base class aren't used.
class DataUpgrade : public DataManagerBase {
public:
	// An item without a record is at level 1. To change an item, change what this gives and save it.
	ModelUpgradeData GetUpgradeData(int itemId);
	void SaveUpgradeData(const ModelUpgradeData& record);
	void SetData(const ModelUpgradeData& record) { SaveUpgradeData(record); }
	// The levels of all items that are in memory, added up.
	int CountAllUpgradeMade() const;

	void ForceLoadDictUpgradeData();
	// Takes the records of this document in place of its own, in memory. An empty or damaged text changes nothing.
	void LoadUpgradeDictData(const std::string& json);

	// What the cloud save gets: each item as a list of its seven values.
	std::string UpgradeDataToJson();
	void AddChangedData(const ModelUpgradeData& record);

	std::string GetStorageKey() const { return prefix; }
	std::string GetRecordKey() const override { return GetStorageKey(); }
	std::string RecordsToJson() override { return UpgradeDataToJson(); }
	void DeleteAll() override;
	void LoadAllDatas(const std::string& intText = {}, const std::string& floatText = {}, const std::string& stringText = {}) override;

private:
	using Records = std::map<int, ModelUpgradeData>;
	Records& GetRecords();

	std::optional<Records> dictModelUpgradeData; // absent until first use
};
