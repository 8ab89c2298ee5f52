#pragma once

#include "engine/core/Action.h"

// The rules of the offer wall, where players earn credits at the advertising service. Each credit is paid as one gem.
class IronSourceOfferWallManager {
public:
	static bool IsUnLock();
	static bool IsEnable();
	// All that the shop must know to offer it.
	static bool IsUnLockAndAvailable();
	// What buttons to it do.
	static void Open();

	// Credits that weren't paid yet.
	static int GetUnClaimCredit();
	static void AddUnClaimCredit(int credits);
	static void ResetUnClaimCredit();
	// A step of the map's chain of popups, and what the shop does when the wall closes: pays them in a gift box, then goes on.
	static Action<> CanAutoPopup(Action<> nextAction);
};
