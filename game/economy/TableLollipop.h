#pragma once

#include "engine/values/OrderedMap.h"
#include "game/data/ConfigText.h"

// What the lollipop truck can do at one of its levels. Prices are gems.
struct LollipopConfigure {
	int level = 1;
	int reward = 1;         // lollipops at a time
	int time_wait = 43200;  // seconds until the next ones
	int price_upgrade = 99; // what this level counts for in APILollipopSupport::MigrateNewLogic
	int capacity = 15;      // who has so many gets no more
	int upgrade_capacity_cost = 100; // what the next level costs
	// Prices for not waiting. The first one counts whose seconds are fewer than those that are left. The usual ones come first and end
	// with 0: a row can change their gems, but add no others.
	OrderedMap<int, int> costs_speed_up;
	RECORD(level, reward, time_wait, price_upgrade, capacity, upgrade_capacity_cost, costs_speed_up)
};

// The levels of the lollipop truck, one after the other. APILollipopSupport keeps them.
class TableLollipop {
	CONFIG_TABLE(TableLollipop, "table_lollipop.json")
	std::vector<LollipopConfigure> data;
};
