#pragma once

#include "engine/core/Action.h"
#include "game/foundation/OfPlayer.h"

// Offers boosters for gems to players who lose levels and have the gems.
class GemSpecialOfferManager {
public:
	static inline OfPlayer<int> countLevelLose; // since the last win or the last offer

	// A step of the map's chain of popups: opens the offer when it is due, and nextAction comes when that closes; else at once.
	static Action<> CanAutoPopup(Action<> nextAction);
	// Seconds until it may come again; -1 when nothing holds it back.
	static int GetTimeCoolDownRemain();
	// Begins that wait: the offer was shown, or taken.
	static void SetTimeCoolDown(bool purchase);
};
