#pragma once

#include "engine/core/EnumNames.h"

// What the gauge beside a part shows, and what a rule asks of it. Files hold the number.
enum class FOOD_TIMER_TYPE : int {
	COOKING = 0,
	COOKED = 1,                // ready, and on its way to burning
	BOOST_TIME = 2,            // cooking under flash fry: there is a gauge, but nobody sees it
	HIDING = 3,                // only asked for: there is none
	COOKING_OR_BOOST_TIME = 4, // only asked for
	FOOD_TIMER_TYPE_COUNT = 5, // asked for: any; as an answer: no gauge belongs to it
};
ENUM_NAMES(FOOD_TIMER_TYPE, "COOKING", "COOKED", "BOOST_TIME", "HIDING", "COOKING_OR_BOOST_TIME", "FOOD_TIMER_TYPE_COUNT")
