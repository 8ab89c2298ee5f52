#pragma once

#include "engine/values/TimeSpan.h"
#include "game/foundation/TimeType.h"

#include <string>

// What the countdown components have in common: how they measure, remember and write time.
namespace Nim::Tools::StoredCountDown {
	// Seconds in one of these units. Weeks have no factor: they count as seconds.
	float GetTimeFactor(Utilities::TimeType type);

	// Remembers a countdown that ends so many seconds from now, by the device's clock.
	void StoreEnd(const std::string& key, double seconds);
	// The time since that end; negative before it. Raises an error when what is remembered is no time.
	TimeSpan GetTimeSinceEnd(const std::string& key);
	// "05:07:09", without the days.
	std::string GetClockText(TimeSpan left);
}
