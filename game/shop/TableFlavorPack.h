#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"
#include "game/data/LevelConfigure.h"

// The pack of hearts and gems, once for players who never bought anything.
struct FlavorPackData {
	int enable = 1; // no rule asks for it
	std::optional<LevelConfigure> unlock_at; // without it, never
	int discount = 0; // percent
	std::vector<GameRewardItem> rewards; // first the hearts, then the gems: the popup shows them large
	int count_down = 0; // seconds
	RECORD(enable, unlock_at, discount, rewards, count_down)
};

class TableFlavorPack {
	CONFIG_TABLE(TableFlavorPack, "table_flavor_pack.json")
	FlavorPackData data;
};
