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

	// The progress of an ingredient; 0 for one that was never collected.
	EventCL::ScoreEventDataModel GetScoreEventDataModel(int eventId, int taskId);
	int GetScore(int eventId, int taskId) { return GetScoreEventDataModel(eventId, taskId).score; }
	bool IsClaimed(int eventId, int taskId) { return GetScoreEventDataModel(eventId, taskId).isClaim == 1; }
	void AddScore(int eventId, int taskId, int score);
	void SetClaim(int eventId, int taskId);

	// A whole book.
	EventCL::ScoreEventData GetModelData(int eventId);
	void SaveModelData(const EventCL::ScoreEventData& modelData) { SaveRecord(modelData.eventId, modelData); }

	// --- nothing calls these yet ---
	// The same as SaveModelData.
	void SetModelData(const EventCL::ScoreEventData& modelData) { SaveModelData(modelData); }
};
