#pragma once

#include "engine/core/Members.h"

#include <string>

// A step of a level's tutorial makes an animation last this long, or run this fast. One of both is 0.
struct SpecificSpineTimeConfig {
	std::string itemName;
	std::string animName;
	float playTime = 0; // seconds
	float multi = 0;
	RECORD(itemName, animName, playTime, multi)
};
