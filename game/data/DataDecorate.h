#pragma once

#include "game/data/DataRecordStore.h"

#include <vector>

// One level bought of a decoration.
struct ModelDecorateSubData {
	int level = 0;
	std::string time; // when
	int eff = 0;
	RECORD(level, time, eff)
};

struct ModelDecorateData {
	int id = 0;
	std::vector<ModelDecorateSubData> datas;
	int use = 0;
	RECORD(id, datas, use)

	// --- nothing calls these yet ---
	// Adds a level, or replaces the one with the same number.
	void SetSubData(const ModelDecorateSubData& data);
};

// A restaurant's decorations. The restaurant's store names it: "decor_res3".
class DataDecorate : public DataRecordStore<int, ModelDecorateData> {
	// --- nothing calls these yet ---
public:
	// One that wasn't bought has only its id.
	ModelDecorateData GetDecorateData(int itemId);
	void SetDecorateData(const ModelDecorateData& record) { SaveRecord(record.id, record); }
};
