#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"
#include "game/data/LevelConfigure.h"

// The pack that comes back for players who come back. Times are seconds.
class TableSpecialOffer {
	CONFIG_TABLE(TableSpecialOffer, "table_special_offer.json")
	int id = 0;
	std::string name; // a text key
	// The levels to pass before it is offered: one more than GameUtils::IsFeatureUnlocked would ask for. None: it never is.
	std::optional<LevelConfigure> unlock_at;
	int discount = 0; // percent
	int show_inapp_count = 0; // who gets it first: -1 everybody, 0 who never bought anything, else who bought as many packs
	int show_day_count_in_row = 2; // days with a visit to the map that start it again; 0: it never does
	int show_miss_out_interval = 3; // each so many times that it is dismissed, it asks whether the player is sure
	int show_popup_after_quiting = 7200; // opens again by itself after such an absence
	int time_push_notify = 0; // reminds the player so long before it ends; 0: not at all
	std::string text_push_notify;
	std::vector<GameRewardItem> rewards; // the popup shows two
	int count_down = 0;
	RECORD(id, name, unlock_at, discount, show_inapp_count, show_day_count_in_row, show_miss_out_interval, show_popup_after_quiting, time_push_notify,
		text_push_notify, rewards, count_down)
};
