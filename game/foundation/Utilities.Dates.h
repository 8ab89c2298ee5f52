#pragma once

#include <string>

// For what happens once a day by the device's clock. The clocks that the player can't move are in TimeUtils.h.
namespace QuillBarrow::Utilities {
	// False at the first call of a day, which marks the day, and true from then on.
	bool WasPrefToday(const std::string& key, bool setToday = true);
	void SetPrefToday(const std::string& key);
	// The same once in each hour of the clock.
	bool WasPrefToday_Hour(const std::string& key, bool setToday = true);
	void SetPrefToday_Hour(const std::string& key);
}
