#pragma once

#include "engine/core/Members.h"

// The coin bonus for this many levels won in a row.
struct WinningStreakModel {
	int coinBonus = 0; // percent
	int winTime = 0;
	RECORD(coinBonus, winTime)
};
