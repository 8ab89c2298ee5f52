#include "game/tour/DataWorldTour.h"

#include "game/data/DataModel.h"
#include "game/tour/WorldTourUserDataUtils.h"

REGISTER_STORE(DataWorldTour, Apart)

WorldTourUserRestData DataWorldTour::GetModelData(int rest_id) {
	const WorldTourUserRestData* record = FindRecord(rest_id);
	return record ? *record : WorldTourUserRestData{.rest_id = rest_id};
}

static int* FindStage(WorldTourUserRestData& record, int lvl) {
	switch (lvl) {
		case 1: return &record.lvl1;
		case 2: return &record.lvl2;
		case 3: return &record.lvl3;
		default: return nullptr;
	}
}

int DataWorldTour::GetLevelStage(int rest_id, int lvl) {
	WorldTourUserRestData record = GetModelData(rest_id);
	const int* stage = FindStage(record, lvl);
	return stage ? *stage : 0;
}

void DataWorldTour::SetLevelStage(int rest_id, int lvl, int stage) {
	WorldTourUserRestData record = GetModelData(rest_id);
	if (int* stored = FindStage(record, lvl)) {
		*stored = stage;
	}
	SetModelData(record);
}

void DataWorldTour::JournalChange(const std::string& id, const Json& record) {
	WorldTourUserDataUtils::AddChangedKey(GetRecordKey(), id, record);
}

void DataWorldTour::JournalDeletion(const std::string& id) {
	WorldTourUserDataUtils::AddDeletedKey(GetRecordKey(), id);
}
