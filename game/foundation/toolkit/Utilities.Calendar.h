#pragma once

#include "engine/values/DateTime.h"

#include <string>
#include <string_view>

// Dates and lengths of time by the device's clock, and yes or no in the preferences.
namespace QuillBarrow::Utilities {
	// Whole seconds only; the result belongs to no time zone.
	DateTime UnixTimeToDateTime(int64_t javaTimeStamp);
	int GetWeekOfYear(DateTime time);
	// This week's Monday at 00:00.
	DateTime FirstDateOfWeek();
	// "1h 5m", "2d 3h 1m". Parts that are 0 are left out unless asked for; seconds stand only when there are no days.
	std::string GetTimeSpanString(TimeSpan timeSpan, bool showDays = false, bool showHours = false, bool showMinutes = false);
	std::string GetTimeSpanString(int seconds, bool showDays = false, bool showHours = false, bool showMinutes = false);
	// A stopwatch for developers. Call it with true to start, and then with false for the seconds since.
	float TimeTick(bool isStart);
	// "February"; empty, and a line in the log, when there is no such month. Without a year it takes the current one.
	std::string GetMonthName(int month, int year = -1, std::string_view format = "MMMM");
	DateTime Parse(std::string_view value, DateTime defaultValue);

	bool GetPlayerPrefsBool(const std::string& key, bool defaultValue = false);
	void SetPlayerPrefsBool(const std::string& key, bool value);
}
