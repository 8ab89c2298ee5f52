#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"
#include "game/data/LevelConfigure.h"

// The boosters that players who lose levels can have for gems.
class TableGemSpecialOffer {
	CONFIG_TABLE(TableGemSpecialOffer, "table_gem_special_offer.json")
	int enable = 1;
	int id = 0;
	std::optional<LevelConfigure> unlock_at; // without it, never
	int discount = 0;
	int min_gem = 200;      // the player has as many
	int min_lose_count = 1; // levels lost since the last win
	std::vector<GameRewardItem> rewards;
	int cool_down_show = 172800; // seconds until it comes again, once it was shown or taken
	int cool_down_purchase = 604800;
	int price = 0; // gems
	RECORD(enable, id, unlock_at, discount, min_gem, min_lose_count, rewards, cool_down_show, cool_down_purchase, price)
};
