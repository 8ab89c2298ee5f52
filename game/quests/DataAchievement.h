#pragma once

#include "game/data/DataManagerBase.h"

// How far the player has come with each achievement.
class DataAchievement : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "achi"; }
	std::string GetRecordKey() const override { return "achi"; }
};
