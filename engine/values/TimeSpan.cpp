#include "engine/values/TimeSpan.h"

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "engine/values/TimePattern.h"

#include <algorithm>
#include <cmath>

namespace {
	[[noreturn]] void RaiseTooLong() {
		throw Error("The time span is too long.");
	}

	int64_t Scaled(int64_t amount, int64_t unit) {
		int64_t ticks = 0;
		if (__builtin_mul_overflow(amount, unit, &ticks)) {
			RaiseTooLong();
		}
		return ticks;
	}

	TimeSpan FromUnits(double amount, int64_t unit) {
		double ticks = amount * static_cast<double>(unit);
		if (!(std::abs(ticks) < 9.2e18)) {
			RaiseTooLong();
		}
		return TimeSpan(std::llround(ticks));
	}

	// The number at the start of a text, which then loses it. -1 when there is none or it is too large.
	int64_t TakeNumber(std::string_view& text) {
		size_t digits = text.find_first_not_of("0123456789");
		auto number = ParseLong(text.substr(0, digits));
		text.remove_prefix(std::min(digits, text.size()));
		return number.value_or(-1);
	}

	bool Take(std::string_view& text, char expected) {
		if (!text.starts_with(expected)) {
			return false;
		}
		text.remove_prefix(1);
		return true;
	}

	// Hours, minutes and seconds: "5:06", "05:06:07.5". Nothing but these may follow.
	std::optional<int64_t> ParseClock(std::string_view text) {
		int64_t hours = TakeNumber(text);
		if (hours < 0 || hours > 23 || !Take(text, ':')) {
			return {};
		}
		int64_t minutes = TakeNumber(text);
		int64_t seconds = Take(text, ':') ? TakeNumber(text) : 0;
		if (minutes < 0 || minutes > 59 || seconds < 0 || seconds > 59) {
			return {};
		}
		int64_t fraction = 0;
		if (Take(text, '.')) {
			if (text.empty() || text.size() > 7) {
				return {};
			}
			std::string digits(text);
			digits.resize(7, '0');
			text = digits;
			fraction = TakeNumber(text);
			if (fraction < 0 || !text.empty()) {
				return {};
			}
		}
		if (!text.empty()) {
			return {};
		}
		return ((hours * 60 + minutes) * 60 + seconds) * TimeSpan::TicksPerSecond + fraction;
	}
}

TimeSpan::TimeSpan(int hours, int minutes, int seconds) : TimeSpan(0, hours, minutes, seconds) {}

TimeSpan::TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds) {
	int64_t total = ((int64_t(days) * 24 + hours) * 60 + minutes) * 60 + seconds;
	ticks = Scaled(total * 1000 + milliseconds, TicksPerMillisecond);
}

TimeSpan TimeSpan::FromDays(double days) {
	return FromUnits(days, TicksPerDay);
}

TimeSpan TimeSpan::FromHours(double hours) {
	return FromUnits(hours, TicksPerHour);
}

TimeSpan TimeSpan::FromMinutes(double minutes) {
	return FromUnits(minutes, TicksPerMinute);
}

TimeSpan TimeSpan::FromSeconds(double seconds) {
	return FromUnits(seconds, TicksPerSecond);
}

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
	return FromUnits(milliseconds, TicksPerMillisecond);
}

TimeSpan TimeSpan::operator+(TimeSpan other) const {
	int64_t sum = 0;
	if (__builtin_add_overflow(ticks, other.ticks, &sum)) {
		RaiseTooLong();
	}
	return TimeSpan(sum);
}

TimeSpan TimeSpan::operator-(TimeSpan other) const {
	int64_t difference = 0;
	if (__builtin_sub_overflow(ticks, other.ticks, &difference)) {
		RaiseTooLong();
	}
	return TimeSpan(difference);
}

TimeSpan TimeSpan::operator-() const {
	return TimeSpan() - *this;
}

std::string TimeSpan::ToText() const {
	std::string text = ticks < 0 ? "-" : "";
	if (Days() != 0) {
		text += ToText("d.");
	}
	text += ToText("hh:mm:ss");
	if (ticks % TicksPerSecond != 0) {
		text += ToText(".fffffff");
	}
	return text;
}

std::string TimeSpan::ToText(std::string_view format) const {
	if (format.empty() || format == "c") {
		return ToText();
	}
	uint64_t size = ticks < 0 ? 0 - static_cast<uint64_t>(ticks) : static_cast<uint64_t>(ticks);
	std::string text;
	while (!format.empty()) {
		PatternPiece piece = TakePiece(format, "dhmsfF");
		switch (piece.letter) {
			case 'd': text += Padded(size / TicksPerDay, piece.count); break;
			case 'h': text += Padded(size / TicksPerHour % 24, piece.count); break;
			case 'm': text += Padded(size / TicksPerMinute % 60, piece.count); break;
			case 's': text += Padded(size / TicksPerSecond % 60, piece.count); break;
			case 'f':
			case 'F': text += Fraction(size, piece); break;
			default: text += piece.plain;
		}
	}
	return text;
}

std::optional<TimeSpan> TimeSpan::Parse(std::string_view text) {
	std::string trimmed = Strings::Trim(text);
	text = trimmed;
	bool isNegative = Take(text, '-');
	// "days", "clock" or "days.clock": a dot after the first colon belongs to the seconds.
	size_t colon = text.find(':');
	size_t dot = text.find('.');
	int64_t days = 0;
	if (colon == std::string_view::npos || dot < colon) {
		days = TakeNumber(text);
		if (days < 0 || days > 10'675'198 || (!text.empty() && !Take(text, '.'))) {
			return {};
		}
	}
	int64_t ticks = days * TicksPerDay;
	if (colon != std::string_view::npos) {
		auto clock = ParseClock(text);
		if (!clock) {
			return {};
		}
		ticks += *clock;
	} else if (!text.empty()) {
		return {};
	}
	return TimeSpan(isNegative ? -ticks : ticks);
}
