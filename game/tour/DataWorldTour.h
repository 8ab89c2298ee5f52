#pragma once

#include "game/data/DataRecordStore.h"

// The wins in the three world tour levels of one restaurant, up to 3 in each.
struct WorldTourUserRestData {
	int rest_id = 0;
	int lvl1 = 0;
	int lvl2 = 0;
	int lvl3 = 0;
	RECORD(rest_id, lvl1, lvl2, lvl3)
};

// The levels won on the world tour. Its changes go to the tour's own journal, not to the cloud save's.
//
//	DataManager::Get<DataWorldTour>()->GetLevelStage(4, 2)
class DataWorldTour : public DataRecordStore<int, WorldTourUserRestData> {
public:
	std::string GetStorageKeyPrefix() const override { return "world_tour"; }

	// The restaurant's record. Where nothing was won yet, an empty one that isn't stored.
	WorldTourUserRestData GetModelData(int rest_id);
	void SetModelData(const WorldTourUserRestData& record) { SaveRecord(record.rest_id, record); }
	// lvl: 1 to 3. Any other level has the stage 0, which can't be changed.
	int GetLevelStage(int rest_id, int lvl);
	void SetLevelStage(int rest_id, int lvl, int stage);

protected:
	void JournalChange(const std::string& id, const Json& record) override;
	void JournalDeletion(const std::string& id) override;
};
