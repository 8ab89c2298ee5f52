#pragma once

#include "engine/values/DateTime.h"

#include <string>
#include <string_view>

// Moments and days as the player's data and the server write them: "2026/12/31 23:59:59" and "2026/12/31".
namespace DateTimeUtils {
	std::string ToStringFormatExact(DateTime time);
	// When the text has any other form, the result is false and the time becomes the earliest moment.
	bool TryParseExactFormat(std::string_view text, DateTime& time);
	// Leaves the time as it was when the text has another form.
	void TryParseExact(std::string_view text, DateTime& time);

	std::string ToShortDateStringExact(DateTime time);
	bool TryParseExactShortDateFormat(std::string_view text, DateTime& time);

	// Whole seconds from one moment to the other, but never more than some 30 years: the difference to a time that couldn't be
	// read, which is in the year 1, is too large for an int.
	int CountSeconds(DateTime from, DateTime to);

	// The last second of today.
	DateTime GetTomorrowTimeStamp();

	// --- nothing calls these yet ---
	// The moment that DateTime::ToBinary has written.
	DateTime FromBinary(int64_t value);
	// Always false.
	bool IsSameDays(int64_t first, int64_t second);
}
