#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"

// What the lucky box holds that comes with the last stage of a level.
class TableLuckyBox {
	CONFIG_TABLE(TableLuckyBox, "table_lucky_box.json")
	int enableAllReward = 0; // 1: all of rewardsAb
	GameRewards rewardsAb;
	GameRewards rewards; // otherwise one of these, by its weight in percent
	RECORD(enableAllReward, rewardsAb, rewards)
};
