#include "game/foundation/DateTimeUtils.h"

#include "engine/values/Clock.h"

#include <algorithm>

namespace {
	constexpr const char* MOMENT = "yyyy/MM/dd HH:mm:ss";
	constexpr const char* DAY = "yyyy/MM/dd";

	bool TryParse(std::string_view text, const char* format, DateTime& time) {
		std::optional<DateTime> read = DateTime::ParseExact(text, format);
		time = read.value_or(DateTime());
		return read.has_value();
	}
}

std::string DateTimeUtils::ToStringFormatExact(DateTime time) {
	return time.ToText(MOMENT);
}

bool DateTimeUtils::TryParseExactFormat(std::string_view text, DateTime& time) {
	return TryParse(text, MOMENT, time);
}

void DateTimeUtils::TryParseExact(std::string_view text, DateTime& time) {
	time = DateTime::ParseExact(text, MOMENT).value_or(time);
}

std::string DateTimeUtils::ToShortDateStringExact(DateTime time) {
	return time.ToText(DAY);
}

bool DateTimeUtils::TryParseExactShortDateFormat(std::string_view text, DateTime& time) {
	return TryParse(text, DAY, time);
}

int DateTimeUtils::CountSeconds(DateTime from, DateTime to) {
	constexpr double DECADES = 1e9;
	return int(std::clamp((to - from).TotalSeconds(), -DECADES, DECADES));
}

DateTime DateTimeUtils::GetTomorrowTimeStamp() {
	return Clock::Today() + TimeSpan(23, 59, 59);
}

// --- nothing calls these yet ---

DateTime DateTimeUtils::FromBinary(int64_t value) {
	return DateTime::FromBinary(value);
}

bool DateTimeUtils::IsSameDays(int64_t, int64_t) {
	return false;
}
