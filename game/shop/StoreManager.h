#pragma once

#include "engine/core/OfRun.h"
#include "engine/values/DateTime.h"
#include "game/foundation/GameEvent.h"

// The shop's sale: until a date that the settings name, the shop and its offers show what comes on top. It goes by the
// server's time, so it needs a login.
class StoreManager {
public:
	// Every second after a login, and once more when the sale ends.
	static inline GameEvent<> onNewRewardEvent;
	static void RaiseOnNewRewardEvent() { onNewRewardEvent.Raise(); }
	static void CheckNewRewardLogic();

	// The sale runs: prices and offers choose their texts by it.
	static bool NeedShowSale();
	// The sale is over.
	static bool IsNewIapReward();
	// The top bar and the map tell how long it still runs: timeCountDownString.
	static bool IsTimeShown();
	static bool IsCountDown() { return canShowCountDown; }
	static inline OfRun<bool> canShowCountDown;
	static inline OfRun<std::string> timeCountDownString; // "1d 3h"
	// Read from the settings once in each run.
	static DateTime GetTimeNewReward();

	// --- nothing calls these yet ---
	// Whether the sale is over, by what the wallet remembers: known already before a login.
	static bool NeedShowNewPrice();
};
