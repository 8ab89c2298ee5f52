#pragma once

#include "engine/core/Action.h"

enum class DATA_CURRENCY {
	COINS = 0,
	GEMS = 1, // also for boosters
};

// Tells the top bar, the level's display and the booster buttons that coins, gems or boosters changed. The number is the
// amount spent, earned or set, always as the caller gave it: listeners read the new balance from the store.
namespace DataManagerEvent {
	inline Listeners<DATA_CURRENCY, int> onCurrencyChange;

	inline void RaiseCurrencyEvents(DATA_CURRENCY type, int delta) { onCurrencyChange.Raise(type, delta); }
	// Has the listeners read everything anew, also hearts: for what was given without telling them.
	inline void RefreshCounters() { RaiseCurrencyEvents(DATA_CURRENCY::GEMS, 0); }
}
