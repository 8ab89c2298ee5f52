#pragma once

#include "engine/values/DateTime.h"

#include <climits>
#include <optional>
#include <string>

class DataManagerBase;

// The moments that offers keep in the player's data, by the device's clock.
namespace OfferTimes {
	// Reads a moment; nothing when there is none or it can't be read. One that lies more than mostAhead seconds ahead was noted before
	// the device's clock was set back: it becomes that many seconds from now, so that no offer lasts for years.
	std::optional<DateTime> Get(DataManagerBase& store, const std::string& key, int mostAhead = INT_MAX);
	// Notes the moment so many seconds from now.
	void Set(DataManagerBase& store, const std::string& key, int seconds = 0);
	// Whole seconds until then, or until so many seconds later. Negative once it is over.
	int GetSecondsUntil(DateTime time, int later = 0);
	// The day, as offers that come once a day note it.
	std::string GetToday();
}
