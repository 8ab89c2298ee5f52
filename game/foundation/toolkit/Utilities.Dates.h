#pragma once

#include <string>

// Marks for things that happen once a day by the device's clock. TimeUtils.h has the clocks that the player can't move.
namespace QuillBarrow::Utilities {
	// False at the first call of a day, which marks the day, and true from then on.
	bool WasPrefToday(const std::string& key, bool setToday = true);
	void SetPrefToday(const std::string& key);
	// The same for things that happen once an hour.
	bool WasPrefToday_Hour(const std::string& key, bool setToday = true);
	void SetPrefToday_Hour(const std::string& key);
}
