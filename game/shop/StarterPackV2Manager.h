#pragma once

#include "engine/values/DateTime.h"
#include "game/foundation/OfPlayer.h"

// The pack for players in their first restaurant. It is offered once, for a limited time.
class StarterPackV2Manager {
public:
	// Whether the map opens it now. May start its time; true only once in each run of the app.
	static bool CanAutoPopup();
	static inline OfPlayer<bool> autoPopupCalled;
	// Whether it runs, and for how long.
	static bool CanShowButton(TimeSpan& timeLeft);
	// Seconds; -1 when it never ran.
	static int GetTimeCountDown();
	static void OnBuy();
};
