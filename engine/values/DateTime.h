#pragma once

#include "engine/values/TimeSpan.h"

// Whose clock a moment is told by. The numbers are those of the 64-bit form.
enum class TimeKind { Unspecified = 0, Utc = 1, Local = 2 };

enum class Weekday { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A calendar date and time of day, exact to 100 nanoseconds, from year 1 to 9999. An empty DateTime is the earliest
// moment and stands for "never". Comparing looks only at the date and time, not at the kind: bring both to the same
// kind first. The present comes from Clock. Arithmetic keeps the kind and raises an Error beyond the calendar.
class DateTime {
public:
	constexpr DateTime() = default;
	// Raises an Error when there is no such date.
	DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, TimeKind kind = TimeKind::Unspecified);
	static DateTime FromTicks(int64_t ticks, TimeKind kind = TimeKind::Unspecified);
	static DateTime Max();

	constexpr int64_t Ticks() const { return ticks; }
	constexpr TimeKind Kind() const { return kind; }
	int Year() const;
	int Month() const;
	int Day() const;
	int Hour() const { return TimeOfDay().Hours(); }
	int Minute() const { return TimeOfDay().Minutes(); }
	int Second() const { return TimeOfDay().Seconds(); }
	int Millisecond() const { return TimeOfDay().Milliseconds(); }
	Weekday DayOfWeek() const { return static_cast<Weekday>((ticks / TimeSpan::TicksPerDay + 1) % 7); }
	int DayOfYear() const;
	// The ISO 8601 week, 1 to 53: weeks start on Monday, the first one holds the year's first Thursday.
	int WeekOfYear() const;
	// The same day at 00:00.
	DateTime Date() const;
	constexpr TimeSpan TimeOfDay() const { return TimeSpan(ticks % TimeSpan::TicksPerDay); }

	DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
	DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
	DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
	DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
	DateTime AddMilliseconds(double milliseconds) const { return *this + TimeSpan::FromMilliseconds(milliseconds); }
	// The same day of another month, or that month's last day when it is shorter.
	DateTime AddMonths(int months) const;
	DateTime AddYears(int years) const;
	DateTime operator+(TimeSpan span) const;
	DateTime operator-(TimeSpan span) const;
	TimeSpan operator-(DateTime other) const { return TimeSpan(ticks - other.ticks); }
	DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
	DateTime& operator-=(TimeSpan span) { return *this = *this - span; }
	constexpr bool operator==(DateTime other) const { return ticks == other.ticks; }
	constexpr auto operator<=>(DateTime other) const { return ticks <=> other.ticks; }

	// Conversions with the device's time zone. An unspecified time counts as UTC for ToLocal and as local for ToUtc.
	DateTime ToLocal() const;
	DateTime ToUtc() const;
	// The same date and time, said to be of another kind.
	DateTime WithKind(TimeKind newKind) const;

	// In English and independent of the device. A format is made of yyyy yy MMMM MMM MM M dddd ddd dd d HH H hh h mm m
	// ss s f F tt K zzz; or it is one letter for a usual form: G "12/31/2026 23:59:59" (also the default),
	// d "12/31/2026", t "23:59", T "23:59:59", s "2026-12-31T23:59:59", and D f F g M Y R u.
	std::string ToText(std::string_view format = "G") const;
	// Reads a text that was written with exactly this format, without any deviation.
	static std::optional<DateTime> ParseExact(std::string_view text, std::string_view format);
	// Reads a date in any usual form: ISO 8601, "2026/12/31 23:59:59", "12/31/2026", HTTP's "Tue, 15 Nov 2026 08:12:31 GMT".
	// A text that names UTC gives a UTC time, one with another offset a local time.
	static std::optional<DateTime> Parse(std::string_view text);
	// The form in JSON: "2026-12-31T23:59:59.5+07:00", with "Z" for UTC and nothing for an unspecified kind. Parse reads it.
	std::string ToIso() const;

	// The 64-bit form of the player's data: the ticks with the kind in the top two bits. Local times are held as UTC,
	// so that they name the same moment after a journey.
	int64_t ToBinary() const;
	static DateTime FromBinary(int64_t value);
	// Milliseconds since 1970-01-01 00:00 UTC. An unspecified time counts as local; the way back gives a UTC time.
	int64_t ToUnixMilliseconds() const;
	static DateTime FromUnixMilliseconds(int64_t milliseconds);

	static int DaysInMonth(int year, int month);
	static bool IsLeapYear(int year);

private:
	int64_t ticks = 0;
	TimeKind kind = TimeKind::Unspecified;
};
