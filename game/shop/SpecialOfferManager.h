#pragma once

#include "engine/values/DateTime.h"

#include <vector>

// The special offer: it runs for some hours, and again whenever the player has come to the map on several days in a row.
class SpecialOfferManager {
public:
	// Whether the map opens it now. May start its time; true only once until Reset.
	static bool CanAutoPopup();
	static bool CanShowButton();
	static inline bool autoPopupCalled = false;
	static void Reset() { autoPopupCalled = false; }

	static bool Unlock();
	static bool IsBuy();
	static void OnBuy();
	// noEndTime: it never ran.
	static void GetTimeLeft(TimeSpan& timeLeft, DateTime& endTime, bool& noEndTime);

	// --- days in a row; the map calls both when it opens ---
	// The day on which it ended doesn't count.
	static void CheckIfNeedIgnoredTime();
	static void CheckDayInRow();
	// One less than there are in the list.
	static int GetDayInRow();
	static void ResetDayInRow();
	static DateTime GetIgnoredTime();

	// --- an absence, after which it opens again while it runs ---
	// In seconds; 0 when nobody noted when the player left.
	static double GetTimeLeaveGame();
	static void SetTimeLeaveGame();
	static void ResetTimeLeaveGame();

	// --- how often the player has closed it ---
	static int GetMissOutCount();
	static void IncreaseMissOutCount();
	static void ResetMissOutCount();

	// Whether to remind the player before it ends, and when.
	static void NeedPushNotifycation(bool& need, TimeSpan& delay, TimeSpan& timeLeft);

private:
	static std::vector<std::string> GetDays();
	static void SaveDays(const std::vector<std::string>& days);
	static void StartOffer();
};
