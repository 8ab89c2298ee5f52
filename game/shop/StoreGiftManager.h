#pragma once

#include "engine/values/DateTime.h"

// The shop's free gift, once a day for players who win levels. Nothing counts their wins yet, so it never comes.
class StoreGiftManager {
public:
	static void IncreaseLevelWin() {}
	static void ResetLevelWin() {}

	static bool HasReward();
	static bool IsPassDays();
	// The end of the day on which it was last taken; the earliest moment when it never was.
	static DateTime GetDailyGiftTime();
	// It was taken: the next one comes tomorrow, after new wins.
	static void SaveTimeRewards();
};
