#include "game/foundation/toolkit/TimeConvert.h"

#include "engine/values/Clock.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

#include <cmath>

namespace Nim::Utilities {
	namespace {
		double Milliseconds(TimeType type) {
			constexpr double day = 86'400'000;
			switch (type) {
				case TimeType::Year: return TimeConvert::DayOnYear() * day;
				case TimeType::Month: return 30 * day;
				case TimeType::Week: return 7 * day;
				case TimeType::Day: return day;
				case TimeType::Hours: return 3'600'000;
				case TimeType::Minutes: return 60'000;
				case TimeType::Seconds: return 1000;
				case TimeType::Miniseconds: return 1;
				case TimeType::None: break;
			}
			return 0;
		}

		// How many of the smaller unit are in the larger one. Years, months and weeks have whole numbers of each other.
		double CountIn(TimeType larger, TimeType smaller) {
			if (larger == TimeType::Year && smaller == TimeType::Month) {
				return 12;
			}
			if (larger == TimeType::Year && smaller == TimeType::Week) {
				return TimeConvert::DayOnYear() / 7;
			}
			if (larger == TimeType::Month && smaller == TimeType::Week) {
				return 4;
			}
			return Milliseconds(larger) / Milliseconds(smaller);
		}
	}

	int TimeConvert::DayOnYear() {
		return DateTime::IsLeapYear(Clock::UtcNow().Year()) ? 366 : 365;
	}

	DateTime TimeConvert::GetDayOnWeek(Weekday day, bool isStartOfDay) {
		DateTime today = Clock::Today();
		int offset = int(day) + (day == Weekday::Sunday ? 7 : 0) - int(today.DayOfWeek());
		return today.AddDays(offset).AddHours(isStartOfDay ? -12 : 12);
	}

	int64_t TimeConvert::ConvertToUnixTime(DateTime time) {
		return time.ToUnixMilliseconds();
	}

	DateTime TimeConvert::ConvertFromUnixTime(int64_t milliseconds) {
		return DateTime::FromUnixMilliseconds(milliseconds).ToLocal();
	}

	std::string TimeConvert::MinutesConvertDateTimeString(double minutes) {
		double days = std::trunc(minutes / 1440);
		double hours = std::trunc(std::fmod(minutes, 1440) / 60);
		double rest = std::trunc(std::fmod(std::fmod(minutes, 1440), 60));
		std::string text;
		if (days >= 1) {
			text += Format("{0}d", days);
		}
		if (hours > 0) {
			text += Format(" {0}h", hours);
		}
		if (rest > 0) {
			text += Format(" {0}m", rest);
		}
		return Strings::Trim(text);
	}

	double TimeConvert::Convert(double amount, TimeType from, TimeType to) {
		auto isUnit = [](TimeType type) { return type >= TimeType::Year && type <= TimeType::Miniseconds; };
		if (!isUnit(from) || !isUnit(to)) {
			return -1;
		}
		if (from == TimeType::Year && to == TimeType::Week) {
			Log::Info(Format("{0} weeks in {1} days", CountIn(from, to), DayOnYear()));
		}
		return from <= to ? amount * CountIn(from, to) : amount / CountIn(to, from);
	}
}
