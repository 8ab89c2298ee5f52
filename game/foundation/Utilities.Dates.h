#pragma once

#include "engine/values/DateTime.h"

#include <string>
#include <string_view>

// Dates and lengths of time by the device's clock, and flags that are kept in the preferences. The clocks that the player
// can't move are in TimeUtils.h.
namespace QuillBarrow::Utilities {
	// Whole seconds only; the result belongs to no time zone.
	DateTime UnixTimeToDateTime(int64_t javaTimeStamp);
	int GetWeekOfYear(DateTime time);
	// This week's Monday at 00:00.
	DateTime FirstDateOfWeek();
	// "1h 5m", "2d 3h 1m". Parts that are 0 are left out unless asked for; seconds stand only when there are no days.
	std::string GetTimeSpanString(TimeSpan timeSpan, bool showDays = false, bool showHours = false, bool showMinutes = false);
	std::string GetTimeSpanString(int seconds, bool showDays = false, bool showHours = false, bool showMinutes = false);
	// A stopwatch for developers: start it, then ask for the seconds since.
	float TimeTick(bool isStart);
	// "February"; empty, and a line in the log, when there is no such month. Without a year it means this one.
	std::string GetMonthName(int month, int year = -1, std::string_view format = "MMMM");
	DateTime Parse(std::string_view value, DateTime defaultValue);

	bool GetPlayerPrefsBool(const std::string& key, bool defaultValue = false);
	void SetPlayerPrefsBool(const std::string& key, bool value);

	// For what happens once a day: false at the first call of a day, which marks the day, and true from then on.
	bool WasPrefToday(const std::string& key, bool setToday = true);
	void SetPrefToday(const std::string& key);
	// The same once in each hour of the clock.
	bool WasPrefToday_Hour(const std::string& key, bool setToday = true);
	void SetPrefToday_Hour(const std::string& key);
}
