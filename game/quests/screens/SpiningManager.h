#pragma once

#include "game/ui/popups/UIPopWindows.h"

// The prize wheel: a few spins for coins, once all keys of a restaurant are there.
class SpiningManager : public UIPopWindows {
public:
	// In the restaurant that the map shows.
	static bool IsUnlockSpin();
	// No spin is left there.
	static bool IsMaxTimeSpin(int rest_id);

	COMPONENT(SpiningManager, UIPopWindows)
};
