#pragma once

#include "engine/values/DateTime.h"

// Which daily bonus is due. Days are those of the device's calendar.
class DailyBonusManager {
public:
	static constexpr int NUM_DAILY = 6; // cells on the screen

	static bool IsUnlock();
	// The day in the row of days that today's bonus belongs to; -1 when there is none today. Who missed a day learns which
	// one, and the row goes on: the screen starts it over, or asks.
	static int GetDayRewards(bool& missADay, int& dayMissIndex);
	static int GetDayRewards();
	// One was claimed, ever.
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
	// How many are left, today among them; 0: the player doesn't have it.
	static int GetPackDays();

	// Plans the reminders.
	static void CheckPushNotification();
};
