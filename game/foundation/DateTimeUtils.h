#pragma once

#include "engine/values/DateTime.h"

#include <string>
#include <string_view>

// The texts in which the player's data and the server keep moments ("2026/12/31 23:59:59") and days ("2026/12/31").
namespace DateTimeUtils {
	std::string ToStringFormatExact(DateTime time);
	// False, and the earliest moment, for anything but exactly this form.
	bool TryParseExactFormat(std::string_view text, DateTime& time);
	// Leaves the time as it was when the text has another form.
	void TryParseExact(std::string_view text, DateTime& time);

	std::string ToShortDateStringExact(DateTime time);
	bool TryParseExactShortDateFormat(std::string_view text, DateTime& time);

	// Whole seconds from one to the other, decades at the most: what was stored or sent may say anything, and a text that is no
	// time reads as the year 1.
	int CountSeconds(DateTime from, DateTime to);

	// The last second of today.
	DateTime GetTomorrowTimeStamp();
	DateTime FromBinary(int64_t value);
	// Always false.
	bool IsSameDays(int64_t first, int64_t second);
}
