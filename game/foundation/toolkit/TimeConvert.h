#pragma once

#include "engine/values/DateTime.h"
#include "game/foundation/TimeType.h"

#include <string>

namespace Nim::Utilities {
	// Amounts of time in other units, and moments as Unix milliseconds.
	namespace TimeConvert {
		// The number of days in the current year.
		int DayOnYear();
		// Noon of that day of this week, from Monday to Sunday; with isStartOfDay, noon of the day before. On a Sunday it gives a
		// day of the next week.
		DateTime GetDayOnWeek(Weekday day, bool isStartOfDay);
		// A time that isn't UTC counts as local.
		int64_t ConvertToUnixTime(DateTime time);
		// The result is local time.
		DateTime ConvertFromUnixTime(int64_t milliseconds);
		// "1d 2h 5m"; parts that are 0 are left out.
		std::string MinutesConvertDateTimeString(double minutes);
		// A month has 30 days or 4 weeks. -1 when a unit is None.
		double Convert(double amount, TimeType from, TimeType to);
	}
}
