#pragma once

#include "engine/core/Members.h"
#include "game/level/kitchen/components/FOOD_TIMER_TYPE.h"

#include <string>
#include <vector>

struct SmokeItemInfo {
	std::string animName;
	FOOD_TIMER_TYPE type = FOOD_TIMER_TYPE::COOKING; // the last value: burnt
	RECORD(animName, type)
};

// This item is the smoke over another one.
struct SmokeItemData {
	std::string smokeItemName; // what smokes; it must come earlier in the restaurant's list
	std::vector<SmokeItemInfo> smokeItemNameAnimDefines;
	RECORD(smokeItemName, smokeItemNameAnimDefines)

	// Raises an error when there is none.
	const std::string& GetAnim(FOOD_TIMER_TYPE type) const;
};
