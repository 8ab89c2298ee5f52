#pragma once

#include "engine/core/Action.h"

// The flavour pack, for players who never bought anything: its time runs from when the map first shows it.
class FlavorPackManager {
public:
	static bool IsUnlocked();
	static bool IsAvailableForPurchase();
	// Whether its time runs, and how many seconds are left.
	static bool CanShowBtn(int& timeRemain);
	static int GetTimeRemaining(); // seconds
	// A step of the map's chain of popups: opens it once a day, and nextAction comes when it closes; else at once.
	static Action<> CanAutoPopup(Action<> nextAction);
	static void OnBuy();
};
