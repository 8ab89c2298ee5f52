#pragma once

#include "engine/core/Members.h"

// A level of a restaurant at a stage. In the settings it says from where on something is unlocked: see
// GameUtils::IsFeatureUnlocked.
struct LevelConfigure {
	int NumLevel = 1; // 0: as soon as the restaurant is unlocked
	int Class = 1;    // the stage
	int RestID = 1;
	RECORD(NumLevel, Class, RestID)

	LevelConfigure() = default;
	// In this order, which isn't that of the members: {4, 16, 1} is level 16 of restaurant 4.
	LevelConfigure(int rest_id, int level, int tier) : NumLevel(level), Class(tier), RestID(rest_id) {}
	bool operator==(const LevelConfigure&) const = default;
};
