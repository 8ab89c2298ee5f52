#pragma once

#include "game/data/DataManagerBase.h"

// Which day of the daily bonus comes next.
class DataDailyBonus : public DataManagerBase {
public:
	// The player's.
	static DataDailyBonus& Get();
	std::string GetStorageKeyPrefix() const override { return "daily_bonus"; }
};
