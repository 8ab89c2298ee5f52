#pragma once

#include "engine/core/Members.h"

// The progress in one restaurant that a message from the support staff sets. Negative numbers leave a value as it is.
struct ResData {
	int id = 0;
	int level = 0;
	int coin = 0;
	int total_stars = -1;
	int lvl_stage = 0;
	int unlock_state = 0; // -1 ignores the whole record, 0 resets the restaurant, 1 applies the rest
	int key = 0;
	int upgrade_lvl = 0; // above 0: every upgrade gets this level, or its highest
	RECORD(id, level, coin, total_stars, lvl_stage, unlock_state, key, upgrade_lvl)
};
