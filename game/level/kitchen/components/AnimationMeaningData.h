#pragma once

#include "engine/core/EnumNames.h"
#include "engine/core/Members.h"

#include <string>
#include <vector>

enum class ANIMATION_MEANING_TYPE : int {
	IS_BURNT = 0,
	IS_TRASH = 1,                     // food lands in the bin
	IS_MULTI_SPEED_WHEN_FLASH_FRY = 2, // runs faster under flash fry
	ANIMATION_MEANING_TYPE_COUNT = 3,
};
ENUM_NAMES(ANIMATION_MEANING_TYPE, "IS_BURNT", "IS_TRASH", "IS_MULTI_SPEED_WHEN_FLASH_FRY", "ANIMATION_MEANING_TYPE_COUNT")

struct AnimationMeaningInfo {
	std::string animation; // empty: any
	ANIMATION_MEANING_TYPE type = ANIMATION_MEANING_TYPE::IS_BURNT;
	RECORD(animation, type)
};

// What an animation means for the level.
struct AnimationMeaningData {
	std::vector<AnimationMeaningInfo> meanings;
	RECORD(meanings)

	// Meanings that hold for any animation don't count.
	bool Has(const std::string& animation, ANIMATION_MEANING_TYPE type) const;
};
