#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"
#include "game/data/LevelConfigure.h"

// The one pack for players in their first restaurant: it brings whole kitchens to their best.
struct StarterPackV2Data {
	std::string title;
	std::optional<LevelConfigure> unlock_at; // without it, never
	int discount = 0;
	std::vector<GameRewardItem> rewards; // the popup shows the first one
	std::vector<int> upgrade_rest;       // the restaurants that are fully upgraded; the first one's kitchen is shown then
	int count_down = 0;                  // seconds
	RECORD(title, unlock_at, discount, rewards, upgrade_rest, count_down)
};

class TableStarterPackV2 {
	CONFIG_TABLE(TableStarterPackV2, "table_starterpack_v2.json")
	StarterPackV2Data data;
};
