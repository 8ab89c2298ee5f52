#pragma once

#include "engine/core/EnumNames.h"

// What a level asks of the player; several can hold at once. The offers to continue a lost level are told by them too.
enum class MODE_GAMEPLAY : int {
	NONE = 0,
	COIN = 1,
	TIME = 2, // there is a clock
	CUSTOMER_NO_LEAVES = 3,
	NO_BURNT = 4,
	NO_TRASH = 5,
	RUSH_HOUR = 6, // served customers pay extra at the end. As an offer: more customers, whatever the goal is
	SERVED_FOOD = 7,
	LIKE = 8,
	AUTO_SELECT_TIME_OR_RUSH_HOUR = 9, // for tutorials: whichever the level has
	SERVED_CUSTOMERS = 10,
	MODE_GAMEPLAY_COUNT = 11,
};
ENUM_NAMES(MODE_GAMEPLAY, "NONE", "COIN", "TIME", "CUSTOMER_NO_LEAVES", "NO_BURNT", "NO_TRASH", "RUSH_HOUR", "SERVED_FOOD", "LIKE",
	"AUTO_SELECT_TIME_OR_RUSH_HOUR", "SERVED_CUSTOMERS", "MODE_GAMEPLAY_COUNT")
