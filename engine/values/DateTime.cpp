#include "engine/values/DateTime.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace {
	constexpr int64_t unixStart = 719'162 * TimeSpan::TicksPerDay;
	constexpr int64_t lastTick = 3'652'059 * TimeSpan::TicksPerDay - 1;
	constexpr int64_t kindBit = int64_t(1) << 62;

	std::chrono::year_month_day Calendar(int64_t ticks) {
		int days = static_cast<int>(ticks / TimeSpan::TicksPerDay) - 719'162;
		return std::chrono::sys_days(std::chrono::days(days));
	}

	// How far local clocks are ahead of UTC at a moment given in UTC.
	int64_t ZoneOffset(int64_t utcTicks) {
		time_t seconds = (utcTicks - unixStart) / TimeSpan::TicksPerSecond;
		tm parts{};
		if (!localtime_r(&seconds, &parts)) {
			return 0;
		}
		return parts.tm_gmtoff * TimeSpan::TicksPerSecond;
	}

	// The offset at a moment given in local time. The hour that comes twice in autumn counts as the second one; the one
	// that is left out in spring is told as if the clocks hadn't changed yet.
	int64_t LocalOffset(int64_t localTicks) {
		int64_t before = ZoneOffset(localTicks - TimeSpan::TicksPerDay);
		int64_t after = ZoneOffset(localTicks + TimeSpan::TicksPerDay);
		return ZoneOffset(localTicks - after) == after ? after : before;
	}

	DateTime Clamped(int64_t ticks, TimeKind kind) {
		return DateTime::FromTicks(std::clamp<int64_t>(ticks, 0, lastTick), kind);
	}
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, TimeKind kind) : kind(kind) {
	bool isDate = year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= DaysInMonth(year, month);
	bool isTime = hour >= 0 && hour <= 23 && minute >= 0 && minute <= 59 && second >= 0 && second <= 59;
	if (!isDate || !isTime) {
		throw Error("There is no such date: " + std::to_string(year) + "/" + std::to_string(month) + "/" + std::to_string(day) + " "
			+ std::to_string(hour) + ":" + std::to_string(minute) + ":" + std::to_string(second) + ".");
	}
	std::chrono::sys_days date = std::chrono::year(year) / month / day;
	ticks = unixStart + date.time_since_epoch().count() * TimeSpan::TicksPerDay + TimeSpan(hour, minute, second).Ticks();
}

DateTime DateTime::FromTicks(int64_t ticks, TimeKind kind) {
	if (ticks < 0 || ticks > lastTick) {
		throw Error("The date is beyond the calendar.");
	}
	DateTime result;
	result.ticks = ticks;
	result.kind = kind;
	return result;
}

DateTime DateTime::Max() {
	return FromTicks(lastTick);
}

int DateTime::Year() const {
	return static_cast<int>(Calendar(ticks).year());
}

int DateTime::Month() const {
	return static_cast<int>(static_cast<unsigned>(Calendar(ticks).month()));
}

int DateTime::Day() const {
	return static_cast<int>(static_cast<unsigned>(Calendar(ticks).day()));
}

int DateTime::DayOfYear() const {
	return (*this - DateTime(Year(), 1, 1)).Days() + 1;
}

int DateTime::WeekOfYear() const {
	// A week belongs to the year that its Thursday lies in.
	int sinceMonday = (static_cast<int>(DayOfWeek()) + 6) % 7;
	return (AddDays(3 - sinceMonday).DayOfYear() - 1) / 7 + 1;
}

DateTime DateTime::Date() const {
	return *this - TimeOfDay();
}

DateTime DateTime::AddMonths(int months) const {
	int64_t total = Year() * int64_t(12) + Month() - 1 + months;
	if (total < 12 || total >= 120'000) {
		throw Error("The date is beyond the calendar.");
	}
	int year = static_cast<int>(total / 12);
	int month = static_cast<int>(total % 12) + 1;
	return DateTime(year, month, std::min(Day(), DaysInMonth(year, month)), 0, 0, 0, kind) + TimeOfDay();
}

DateTime DateTime::AddYears(int years) const {
	return AddMonths(std::clamp(years, -10'000, 10'000) * 12);
}

DateTime DateTime::operator+(TimeSpan span) const {
	return FromTicks((TimeSpan(ticks) + span).Ticks(), kind);
}

DateTime DateTime::operator-(TimeSpan span) const {
	return FromTicks((TimeSpan(ticks) - span).Ticks(), kind);
}

DateTime DateTime::ToLocal() const {
	return kind == TimeKind::Local ? *this : Clamped(ticks + ZoneOffset(ticks), TimeKind::Local);
}

DateTime DateTime::ToUtc() const {
	return kind == TimeKind::Utc ? *this : Clamped(ticks - LocalOffset(ticks), TimeKind::Utc);
}

DateTime DateTime::WithKind(TimeKind newKind) const {
	return FromTicks(ticks, newKind);
}

int64_t DateTime::ToBinary() const {
	if (kind != TimeKind::Local) {
		return ticks + static_cast<int64_t>(kind) * kindBit;
	}
	// Close to year 1 the UTC time can lie before the calendar: it then wraps around within its 62 bits.
	uint64_t utc = static_cast<uint64_t>(ticks - LocalOffset(ticks)) % kindBit;
	return static_cast<int64_t>(utc | uint64_t(2) << 62);
}

DateTime DateTime::FromBinary(int64_t value) {
	int64_t ticks = value & (kindBit - 1);
	if (value >= 0) {
		return FromTicks(ticks, value >= kindBit ? TimeKind::Utc : TimeKind::Unspecified);
	}
	if (ticks > kindBit - TimeSpan::TicksPerDay) {
		ticks -= kindBit;
	}
	int64_t local = ticks + ZoneOffset(ticks);
	if (local > lastTick + TimeSpan::TicksPerDay) {
		throw Error("The date is beyond the calendar.");
	}
	return Clamped(local, TimeKind::Local);
}

int64_t DateTime::ToUnixMilliseconds() const {
	int64_t sinceStart = ToUtc().ticks - unixStart;
	int64_t rest = (sinceStart % TimeSpan::TicksPerMillisecond + TimeSpan::TicksPerMillisecond) % TimeSpan::TicksPerMillisecond;
	return (sinceStart - rest) / TimeSpan::TicksPerMillisecond;
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
	return DateTime(1970, 1, 1, 0, 0, 0, TimeKind::Utc).AddMilliseconds(static_cast<double>(milliseconds));
}

int DateTime::DaysInMonth(int year, int month) {
	static constexpr int days[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
	if (month < 1 || month > 12) {
		throw Error("There is no month " + std::to_string(month) + ".");
	}
	return month == 2 && IsLeapYear(year) ? 29 : days[month - 1];
}

bool DateTime::IsLeapYear(int year) {
	return std::chrono::year(year).is_leap();
}
