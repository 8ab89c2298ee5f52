#pragma once

#include "engine/core/Action.h"

// The special offer for players who never bought anything. Its time starts when somebody first asks for its button, and runs once.
class SpecialOfferManagerV2 {
public:
	// Whether it runs, and how many seconds are left. May start it.
	static bool CanShowBtn(int& timeRemain);
	static int GetTimeRemaining(); // seconds
	// A step of the map's chain of popups: opens it the first time, and after an absence. nextAction comes when it closes; else
	// at once.
	static Action<> CanAutoPopup(Action<> nextAction);
	static void OnBuy();

	// --- how long the player was away: the running game notes the time each minute, and the next run reads the last note ---
	static constexpr float UPDATE_LAST_TIME_ACTIVE_INTERVAL = 60;
	static void SetLastTimeActive();
	// Reads that note, once in each run or after ResetParseLastTimeActive.
	static void ParseLastTimeActive();
	static void ResetParseLastTimeActive();

	// Plans the reminder when the app is left.
	static void CheckPushNotification();

	// --- nothing calls these yet ---
	static void ResetLastTimeActive(); // as if the game had never run
};
