#pragma once

#include "engine/core/Action.h"

enum class DATA_CURRENCY {
	COINS = 0,
	GEMS = 1, // also for boosters
};

// Tells the top bar, the level's display and the booster buttons that coins, gems or boosters changed. The number is the
// amount spent, earned or set, always as the caller gave it: listeners read the new balance from the store. GEMS with 0 only lets
// them read everything anew, also hearts.
namespace DataManagerEvent {
	inline Listeners<DATA_CURRENCY, int> onCurrencyChange;

	inline void RaiseCurrencyEvents(DATA_CURRENCY type, int delta) { onCurrencyChange.Raise(type, delta); }
}
