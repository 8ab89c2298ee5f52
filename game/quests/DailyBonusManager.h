#pragma once

#include "engine/values/DateTime.h"

// Which daily bonus is due. Days are those of the device's calendar.
class DailyBonusManager {
public:
	static constexpr int NUM_DAILY = 6; // cells on the screen

	static bool IsUnlock();
	// Which bonus of the row is due today: 1 for the first day, 2 for the second…; -1 when none is. After a missed day missADay is
	// true and dayMissIndex names the missed bonus: the screen then starts the row over, or offers to go on.
	static int GetDayRewards(bool& missADay, int& dayMissIndex);
	static int GetDayRewards();
	// The player has claimed a bonus before, on whatever day.
	static bool HasClaimBefore();
	// Notes today's claim. Nothing when no bonus is due.
	static void SaveDailyBonusState();
	// The last second of the day of the last claim; the earliest moment when there is none.
	static DateTime GetTimeDailyBonus();

	// After a missed day: goes on as if yesterday's bonus was claimed, or starts with the first day.
	static void SaveProgress();
	static void ResetIndex();

	// --- the pack that adds something to each day, for some days ---
	static void StartPack();
	// How many of its days are left, with today; 0 without the pack.
	static int GetPackDays();

	// Plans the reminders.
	static void CheckPushNotification();
};
