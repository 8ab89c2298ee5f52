#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A length of time in steps of 100 nanoseconds (ticks); it can be negative.
// TimeSpan::FromSeconds(3725) has Hours() 1, Minutes() 2, Seconds() 5 and TotalMinutes() 62.083.
class TimeSpan {
public:
	static constexpr int64_t TicksPerMillisecond = 10'000;
	static constexpr int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
	static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
	static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
	static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

	constexpr TimeSpan() = default;
	constexpr explicit TimeSpan(int64_t ticks) : ticks(ticks) {}
	TimeSpan(int hours, int minutes, int seconds);
	TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds = 0);

	// All of these raise an Error when the result is too long to be held (about 10 million days) or not a number.
	static TimeSpan FromDays(double days);
	static TimeSpan FromHours(double hours);
	static TimeSpan FromMinutes(double minutes);
	static TimeSpan FromSeconds(double seconds);
	static TimeSpan FromMilliseconds(double milliseconds);

	constexpr int64_t Ticks() const { return ticks; }
	// The parts as a clock shows them. All are negative or 0 in a negative span.
	constexpr int Days() const { return static_cast<int>(ticks / TicksPerDay); }
	constexpr int Hours() const { return static_cast<int>(ticks / TicksPerHour % 24); }
	constexpr int Minutes() const { return static_cast<int>(ticks / TicksPerMinute % 60); }
	constexpr int Seconds() const { return static_cast<int>(ticks / TicksPerSecond % 60); }
	constexpr int Milliseconds() const { return static_cast<int>(ticks / TicksPerMillisecond % 1000); }
	// The whole span in one unit.
	constexpr double TotalDays() const { return static_cast<double>(ticks) / TicksPerDay; }
	constexpr double TotalHours() const { return static_cast<double>(ticks) / TicksPerHour; }
	constexpr double TotalMinutes() const { return static_cast<double>(ticks) / TicksPerMinute; }
	constexpr double TotalSeconds() const { return static_cast<double>(ticks) / TicksPerSecond; }
	constexpr double TotalMilliseconds() const { return static_cast<double>(ticks) / TicksPerMillisecond; }

	TimeSpan operator+(TimeSpan other) const;
	TimeSpan operator-(TimeSpan other) const;
	TimeSpan operator-() const;
	TimeSpan Absolute() const { return ticks < 0 ? -*this : *this; }
	TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
	TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
	constexpr auto operator<=>(const TimeSpan&) const = default;

	// "1.02:03:04.5000000"; days and fraction only when there are any.
	std::string ToText() const;
	// With a format of d, h, m, s, f and F, such as "hh:mm:ss". Behind a backslash, or in quotes, these letters are plain
	// text. The sign isn't written.
	std::string ToText(std::string_view format) const;
	// Reads what ToText() writes, also with one-digit parts ("1:2") or only days ("3").
	static std::optional<TimeSpan> Parse(std::string_view text);

private:
	int64_t ticks = 0;
};
