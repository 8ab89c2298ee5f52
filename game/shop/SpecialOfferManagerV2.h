#pragma once

#include "engine/core/Action.h"
#include "engine/values/DateTime.h"

// The special offer for players who never bought anything. Its time starts when somebody first asks for its button, and runs once.
class SpecialOfferManagerV2 {
public:
	// Whether it runs, and how many seconds are left. May start it.
	static bool CanShowBtn(int& timeRemain);
	static double GetTimeRemaining();
	// A step of the map's chain of popups: opens it the first time, and after an absence. nextAction comes when it closes; else
	// at once.
	static Action<> CanAutoPopup(Action<> nextAction);
	static void OnBuy();

	// --- when the game was last seen running: noted all the time, read once at the start ---
	static constexpr float UPDATE_LAST_TIME_ACTIVE_INTERVAL = 60;
	static inline DateTime lastTimeActiveDt = DateTime::Max(); // unknown
	static inline bool parseLastTimeActive = false;
	static void SetLastTimeActive();
	static void ResetLastTimeActive();
	static void ParseLastTimeActive();
	static void ResetParseLastTimeActive();

	// Plans the reminder when the app is left.
	static void CheckPushNotification();
};
