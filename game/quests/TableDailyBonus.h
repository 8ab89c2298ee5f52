#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"

// What the first visit of a day brings, on the first day, the second… The sixth row holds for all later days.
struct DailyBonusData {
	int day = 0;
	GameRewards rewards;     // three lines at most
	GameRewards rewards_iap; // on top, for those who have the bonus pack
	int enable_x2 = 0;       // 1: a video doubles it
	int miss_day_cost = 0;   // gems for going on although this day was missed
	RECORD(day, rewards, rewards_iap, enable_x2, miss_day_cost)
};

class TableDailyBonus {
	CONFIG_TABLE(TableDailyBonus, "table_daily_bonus.json")
	std::vector<DailyBonusData> datas;
};
