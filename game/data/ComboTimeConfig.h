#pragma once

#include "engine/core/Members.h"

#include <vector>

// How long the player has to serve the next customer for a combo, in these restaurants.
struct ComboTimeConfig {
	int is_default = 0; // 1: for all restaurants without a row of their own
	float combo_time = 0;
	float combo_boost_time = 0; // with the combo booster
	std::vector<int> rest_ids;
	RECORD(is_default, combo_time, combo_boost_time, rest_ids)
};
