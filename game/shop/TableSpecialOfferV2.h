#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"
#include "game/data/LevelConfigure.h"

// The pack of gems for players who never bought anything. Times are seconds. What has no unlock point is never there.
class TableSpecialOfferV2 {
	CONFIG_TABLE(TableSpecialOfferV2, "table_special_offer_v2.json")
	std::optional<LevelConfigure> unlock_at;     // from here on it opens by itself
	std::optional<LevelConfigure> unlock_btn_at; // from here on its time runs, and the map has its button
	int discount = 0; // percent
	int auto_popup_interval = 0; // after such an absence it opens again by itself
	std::vector<GameRewardItem> rewards; // the popup shows the first one
	int count_down = 0;
	RECORD(unlock_at, unlock_btn_at, discount, auto_popup_interval, rewards, count_down)
};
