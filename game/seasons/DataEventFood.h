#pragma once

#include "game/data/DataRecordStore.h"

#include <vector>

// The progress in one card event.
struct ModelDataEventFood {
	int event_id = 0;
	int level = 0; // the highest one won
	int atp = 0;   // 1: the event has shown itself once
	std::vector<int> clg; // levels whose gift was claimed
	std::vector<int> ulc; // levels whose card was revealed
	RECORD(event_id, level, atp, clg, ulc)
};

// The cards collected in each card event.
class DataEventFood : public DataRecordStore<int, ModelDataEventFood> {
public:
	std::string GetStorageKeyPrefix() const override { return "evt_food"; }

	// The progress in an event; level 0 for one that the player hasn't begun.
	ModelDataEventFood GetModelData(int eventId);
	void SaveModelData(const ModelDataEventFood& data) { SaveRecord(data.event_id, data); }

	int GetLevel(int eventId) { return GetModelData(eventId).level; }
	void SetLevel(int eventId, int level);
	bool IsClaimGiftLevel(int eventId, int levelId);
	void SetClaimGiftLevel(int eventId, int levelId);
	bool IsShowUnLockCard(int eventId, int levelId);
	void SetUnLockCard(int eventId, int levelId);

private:
	void Note(int eventId, std::vector<int> ModelDataEventFood::*levels, int level);
};
