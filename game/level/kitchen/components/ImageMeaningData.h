#pragma once

#include "engine/core/EnumNames.h"
#include "engine/core/Members.h"

#include <string>

enum class IMAGE_MEANING_TYPE : int { IS_DOUBLE_COIN_ICON = 0, IS_NO_BURNT_ICON = 1, IMAGE_MEANING_TYPE_COUNT = 2 };
ENUM_NAMES(IMAGE_MEANING_TYPE, "IS_DOUBLE_COIN_ICON", "IS_NO_BURNT_ICON", "IMAGE_MEANING_TYPE_COUNT")

struct ImageMeaningInfo {
	std::string referenceItem;
	IMAGE_MEANING_TYPE type = IMAGE_MEANING_TYPE::IS_DOUBLE_COIN_ICON;
	RECORD(referenceItem, type)
};

// The item is the sign of a booster on another item, and shows while the booster is in use.
struct ImageMeaningData {
	ImageMeaningInfo meaning;
	RECORD(meaning)
};
