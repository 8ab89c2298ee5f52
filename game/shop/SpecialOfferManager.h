#pragma once

#include "engine/values/DateTime.h"
#include "game/foundation/OfPlayer.h"

// The special offer: it runs for some hours, and again whenever the player has come to the map on several days in a row.
class SpecialOfferManager {
public:
	// Whether the map opens it now. May start its time; true only once in each run of the app.
	static bool CanAutoPopup();
	static inline OfPlayer<bool> autoPopupCalled;
	static bool CanShowButton();

	static bool Unlock();
	static bool IsBuy();
	static void OnBuy();
	static int GetSecondsLeft(); // whole ones

	// --- days in a row; the map calls both checks when it opens ---
	// Notes the day on which the offer ended, which doesn't count. The offer's button also sees to that while it is hidden.
	static void CheckIfNeedIgnoredTime();
	static DateTime GetIgnoredTime(); // that day; the earliest moment while it runs, or never ran
	static void CheckDayInRow();
	// The number of days less one: -1 for none.
	static int GetDayInRow();
	static void ResetDayInRow();

	// --- an absence, after which it opens again while it runs. Nobody notes yet when the player leaves. ---
	static double GetTimeLeaveGame(); // in seconds; 0: unknown
	static void ResetTimeLeaveGame();

	// How often the player has closed the offer since it last asked whether that is meant.
	static int GetMissOutCount();
	static void IncreaseMissOutCount();
	static void ResetMissOutCount();

	// --- nothing calls these yet ---
	// noEndTime: it never ran.
	static void GetTimeLeft(TimeSpan& timeLeft, DateTime& endTime, bool& noEndTime);
	// The player leaves the game now.
	static void SetTimeLeaveGame();
	// Whether to remind the player before the offer ends, and when.
	static void NeedPushNotifycation(bool& need, TimeSpan& delay, TimeSpan& timeLeft);
};
