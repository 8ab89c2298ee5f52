#pragma once

#include "engine/core/Action.h"

// The rules of the offer wall, where players earn credits at the advertising service. Each credit is paid as one gem.
class IronSourceOfferWallManager {
public:
	static bool IsUnLock();
	static bool IsEnable();
	// The shop offers it: it is unlocked and enabled, and the service has something to show.
	static bool IsUnLockAndAvailable();
	// What buttons to it do.
	static void Open();

	// Credits that weren't paid yet.
	static int GetUnClaimCredit();
	static void AddUnClaimCredit(int credits);
	static void ResetUnClaimCredit();
	// Pays the credits in a gift box, then goes on. A step of the map's chain of popups; the shop does it when the wall closes.
	static Action<> CanAutoPopup(Action<> nextAction);
};
