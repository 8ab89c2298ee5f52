#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewardItem.h"

// A booster that balloons may hold. The first one with a ratio above 0 is taken.
struct RaitoBoostMinigGame {
	REWARD_TYPE type = REWARD_TYPE::COIN;
	int ratio = 0;
	RECORD(type, ratio)
};

// The balloons with which a restaurant's opening is celebrated.
struct ItemMiniGame {
	int id_map = 0;
	float time_play = 0;  // seconds
	float spwan_rate = 0; // between two waves
	float time_ball = 0;  // for which a balloon rises
	int rewardCoin = 0;   // in one balloon
	int rewardGem = 0;
	int rewardHeart = 0;
	int numball_Gem = 0;  // balloons of a kind, at most
	int numball_Heart = 0;
	int numball_Boost = 0;
	int rewardCoinMin = 0; // what all of them pay together
	int rewardCoinMax = 0;
	int rewardGemMin = 0;
	int rewardGemMax = 0;
	int rewardHeartMin = 0;
	int rewardHeartMax = 0;
	int rewardBoostMin = 0;
	int rewardBoostMax = 0;
	std::vector<RaitoBoostMinigGame> ratioBoost;
	RECORD(id_map, time_play, spwan_rate, time_ball, rewardCoin, rewardGem, rewardHeart, numball_Gem, numball_Heart, numball_Boost,
		rewardCoinMin, rewardCoinMax, rewardGemMin, rewardGemMax, rewardHeartMin, rewardHeartMax, rewardBoostMin, rewardBoostMax, ratioBoost)
};

class TableMiniGame {
	CONFIG_TABLE(TableMiniGame, "table_minigame.json")
	std::vector<ItemMiniGame> listItemMini; // restaurants without a row play that of restaurant 1
};
