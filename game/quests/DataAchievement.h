#pragma once

#include "game/data/DataRecordStore.h"

// The progress of one achievement.
struct ModelAchievementData {
	int id = 0;
	int sc = 0; // what was counted since the last claim, or ever: each achievement has its rule
	int st = 0; // steps claimed
	int cs = 0; // always 0; older saves have it
	int rm = 0; // the step for which it may be recommended again
	RECORD(id, sc, st, cs, rm)
};

// How far the player has come with each achievement.
class DataAchievement : public DataRecordStore<int, ModelAchievementData> {
public:
	std::string GetStorageKeyPrefix() const override { return "achi"; }
};
