#pragma once

#include "engine/core/EnumNames.h"

// The boosters that a player owns. NMT, NMC and NSC continue a lost level: more time, more customers, a second chance.
enum class BOOST_TYPE : int {
	MONEY_MAKER = 0,
	TEFLON = 1,
	FLASH_FRY = 2,
	LOLLIPOP = 3,
	HAPPY_HOUR = 4,
	GROCERIES = 5,
	NMT = 6,
	NMC = 7,
	COMBO = 8,
	HAPPY_HAND = 9,
	NSC = 10,
	BOOST_TYPE_COUNT = 11,
};
ENUM_NAMES(BOOST_TYPE, "MONEY_MAKER", "TEFLON", "FLASH_FRY", "LOLLIPOP", "HAPPY_HOUR", "GROCERIES", "NMT", "NMC", "COMBO", "HAPPY_HAND", "NSC")
