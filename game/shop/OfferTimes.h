#pragma once

#include "engine/values/DateTime.h"

#include <climits>
#include <string>

class DataManagerBase;

// The moments that offers keep in the player's data, by the device's clock.
namespace OfferTimes {
	// False, and the earliest moment, when there is none or it can't be read. It lies at most so many seconds ahead: the
	// device's clock was set back since one that is further away was noted. That one starts over, or it would last for years.
	bool Get(DataManagerBase& store, const std::string& key, DateTime& time, int mostAhead = INT_MAX);
	// So many seconds from now.
	void Set(DataManagerBase& store, const std::string& key, int seconds = 0);
	// Whole seconds until then, or until so many seconds later. Negative once it is over.
	int GetSecondsUntil(DateTime time, int later = 0);
	// As the offers that come once a day note it.
	std::string GetToday();
}
