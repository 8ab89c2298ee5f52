#pragma once

#include "engine/core/EnumNames.h"

// How a part of the kitchen was touched. Files hold the number.
enum class USER_INTERACTION_TYPE : int {
	NONE_INTERACTION = 0,
	CLICK = 1,
	DOUBLE_CLICK = 2,
	POINTER_DOWN = 3,
	DRAG_DROP = 4, // never happens
	USER_INTERACTION_TYPE_COUNT = 5,
};
ENUM_NAMES(USER_INTERACTION_TYPE, "NONE_INTERACTION", "CLICK", "DOUBLE_CLICK", "POINTER_DOWN", "DRAG_DROP", "USER_INTERACTION_TYPE_COUNT")
