#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"

// A gift box on a restaurant's bar of stars.
struct StarGiftBoxModel {
	GameRewards rewards;
	int requireStar = 0; // stars won in the restaurant from its first level on
	int stage = 0;       // boxes of one stage stand on the bar together
	int giftId = 0;      // rises along the table
	RECORD(rewards, requireStar, stage, giftId)
};

// The boxes of the first restaurant, and those that every other one has.
class TableStarGift {
	CONFIG_TABLE(TableStarGift, "table_star_gift.json")
	int enable = 1; // 0: there are none, and no win counts for them
	std::vector<StarGiftBoxModel> rest1;
	std::vector<StarGiftBoxModel> restAll;
	RECORD(enable, rest1, restAll)
};
