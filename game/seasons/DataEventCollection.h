#pragma once

#include "game/data/DataRecordStore.h"

#include <vector>

namespace EventCL {
	// The progress of one ingredient of a recipe book, or of its dish.
	struct ScoreEventDataModel {
		int score = 0;
		int isClaim = 0; // 1: the rewards were granted
		int id = 0;
		RECORD(score, isClaim, id)
	};

	struct ScoreEventData {
		std::vector<ScoreEventDataModel> data;
		int eventId = 0;
		RECORD(data, eventId)
	};
}

// The ingredients collected for each recipe book.
class DataEventCollection : public DataRecordStore<int, EventCL::ScoreEventData> {
public:
	std::string GetStorageKeyPrefix() const override { return "evt_collect"; }
};
