#include "engine/values/DateTime.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "engine/values/TimePattern.h"

#include <algorithm>
#include <cstdlib>

namespace {
	constexpr std::string_view letters = "yMdHhmsfFtKz";
	constexpr const char* monthNames[] = {"January", "February", "March", "April", "May", "June", "July", "August", "September",
		"October", "November", "December"};
	constexpr const char* dayNames[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

	// The pattern behind a usual form that is named by one letter; other formats are patterns already.
	std::string_view Pattern(std::string_view format) {
		if (format.size() != 1) {
			return format.empty() ? "MM/dd/yyyy HH:mm:ss" : format;
		}
		switch (format[0]) {
			case 'd': return "MM/dd/yyyy";
			case 'D': return "dddd, dd MMMM yyyy";
			case 't': return "HH:mm";
			case 'T': return "HH:mm:ss";
			case 'f': return "dddd, dd MMMM yyyy HH:mm";
			case 'F': return "dddd, dd MMMM yyyy HH:mm:ss";
			case 'g': return "MM/dd/yyyy HH:mm";
			case 'G': return "MM/dd/yyyy HH:mm:ss";
			case 'M': return "MMMM dd";
			case 'Y': return "yyyy MMMM";
			case 's': return "yyyy-MM-ddTHH:mm:ss";
			case 'u': return "yyyy-MM-dd HH:mm:ssZ";
			case 'R': return "ddd, dd MMM yyyy HH:mm:ss 'GMT'";
		}
		throw FormatError("Not a format of a date: \"" + std::string(format) + "\".");
	}

	std::string Name(const char* name, int count) {
		return std::string(name).substr(0, count == 3 ? 3 : std::string::npos);
	}

	std::string OffsetText(DateTime date, int count) {
		TimeSpan offset = date.Kind() == TimeKind::Utc ? TimeSpan() : date - date.ToUtc();
		std::string text = (offset.Ticks() < 0 ? "-" : "+") + Padded(std::abs(offset.Hours()), std::min(count, 2));
		return count < 3 ? text : text + ":" + Padded(std::abs(offset.Minutes()), 2);
	}

	std::string PieceText(DateTime date, const PatternPiece& piece) {
		switch (piece.letter) {
			case 'y': return Padded(piece.count > 2 ? date.Year() : date.Year() % 100, piece.count);
			case 'M': return piece.count > 2 ? Name(monthNames[date.Month() - 1], piece.count) : Padded(date.Month(), piece.count);
			case 'd':
				return piece.count > 2 ? Name(dayNames[static_cast<int>(date.DayOfWeek())], piece.count) : Padded(date.Day(), piece.count);
			case 'H': return Padded(date.Hour(), piece.count);
			case 'h': return Padded((date.Hour() + 11) % 12 + 1, piece.count);
			case 'm': return Padded(date.Minute(), piece.count);
			case 's': return Padded(date.Second(), piece.count);
			case 'f':
			case 'F': return Fraction(date.Ticks(), piece);
			case 't': return std::string(date.Hour() < 12 ? "AM" : "PM").substr(0, piece.count);
			case 'K': return date.Kind() == TimeKind::Unspecified ? "" : date.Kind() == TimeKind::Utc ? "Z" : OffsetText(date, 3);
			case 'z': return OffsetText(date, piece.count);
		}
		return piece.plain;
	}

	// Reads a date's text, one piece of the format after the other.
	class Reader {
	public:
		explicit Reader(std::string_view text) : rest(text) {}

		bool Read(const PatternPiece& piece) {
			int count = piece.count;
			switch (piece.letter) {
				case 'y': return count > 2 ? Number(year, count, 4) : Number(year, count, 2) && CompleteYear();
				case 'M': return count > 2 ? NameOf(monthNames, 12, count, month) && ++month : Number(month, count, 2);
				case 'd': return count > 2 ? NameOf(dayNames, 7, count, weekday) : Number(day, count, 2);
				case 'H': return Number(hour, count, 2);
				case 'h': return Number(hour, count, 2) && hour >= 1 && hour <= 12 && SetHalf();
				case 'm': return Number(minute, count, 2);
				case 's': return Number(second, count, 2);
				case 'f': return Digits(count, count);
				case 'F': return Digits(0, count);
				case 't': return Half(count);
				case 'K': return Offset();
				case 'z': return Offset() && hasOffset;
			}
			return Plain(piece.plain);
		}

		std::optional<DateTime> Result() {
			if (!rest.empty() || year < 1 || month < 1 || month > 12 || day < 1 || day > DateTime::DaysInMonth(year, month)) {
				return {};
			}
			if (isHalved) {
				hour = hour % 12 + (isAfternoon ? 12 : 0);
			}
			if (hour > 23 || minute > 59 || second > 59) {
				return {};
			}
			DateTime date = DateTime(year, month, day, hour, minute, second) + TimeSpan(fraction);
			if (weekday >= 0 && static_cast<int>(date.DayOfWeek()) != weekday) {
				return {};
			}
			if (!hasOffset) {
				return date;
			}
			int64_t utc = date.Ticks() - offset.Ticks();
			if (utc < 0 || utc > DateTime::Max().Ticks()) {
				return {};
			}
			date = DateTime::FromTicks(utc, TimeKind::Utc);
			return isUtc ? date : date.ToLocal();
		}

	private:
		std::string_view rest;
		int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0, weekday = -1;
		int64_t fraction = 0;
		bool isHalved = false, isAfternoon = false, hasOffset = false, isUtc = false;
		TimeSpan offset;

		bool Plain(std::string_view text) {
			if (!rest.starts_with(text)) {
				return false;
			}
			rest.remove_prefix(text.size());
			return true;
		}

		size_t CountDigits(size_t most) const {
			return std::min({rest.find_first_not_of("0123456789"), rest.size(), most});
		}

		// One letter takes as many digits as there are, several letters exactly their number.
		bool Number(int& value, int count, int most) {
			size_t digits = CountDigits(count == 1 ? most : count);
			if (digits == 0 || (count > 1 && digits != static_cast<size_t>(count))) {
				return false;
			}
			value = ParseInt(rest.substr(0, digits)).value_or(-1);
			rest.remove_prefix(digits);
			return value >= 0;
		}

		bool Digits(int least, int most) {
			size_t digits = CountDigits(most);
			if (digits < static_cast<size_t>(least)) {
				return false;
			}
			std::string text(rest.substr(0, digits));
			text.resize(7, '0');
			fraction = ParseInt(text).value_or(0);
			rest.remove_prefix(digits);
			return true;
		}

		bool NameOf(const char* const* names, int size, int count, int& value) {
			for (int i = 0; i < size; i++) {
				std::string name = Name(names[i], count);
				if (Strings::EqualsIgnoreCase(rest.substr(0, name.size()), name)) {
					rest.remove_prefix(name.size());
					value = i;
					return true;
				}
			}
			return false;
		}

		// Two digits mean a year from 1950 to 2049.
		bool CompleteYear() {
			year += year < 50 ? 2000 : 1900;
			return true;
		}

		bool SetHalf() {
			isHalved = true;
			return true;
		}

		bool Half(int count) {
			std::string half = Strings::ToUpper(rest.substr(0, count));
			isAfternoon = half.starts_with('P');
			rest.remove_prefix(half.size());
			return half == std::string(isAfternoon ? "PM" : "AM").substr(0, count);
		}

		bool Offset() {
			if (Plain("Z")) {
				hasOffset = isUtc = true;
				return true;
			}
			bool isNegative = rest.starts_with('-');
			if (!isNegative && !rest.starts_with('+')) {
				return true;
			}
			rest.remove_prefix(1);
			int hours = 0;
			int minutes = 0;
			bool isRead = Number(hours, 2, 2) && (rest.empty() || ((Plain(":") || true) && Number(minutes, 2, 2)));
			hasOffset = true;
			offset = TimeSpan(hours, minutes, 0);
			offset = isNegative ? -offset : offset;
			return isRead && hours <= 14 && minutes <= 59;
		}
	};
}

std::string DateTime::ToText(std::string_view format) const {
	std::string text;
	for (std::string_view pattern = Pattern(format); !pattern.empty();) {
		std::string part = PieceText(*this, TakePiece(pattern, letters));
		// A dot before the fraction of a second goes when there is no fraction.
		if (part == "." && pattern.starts_with('F') && ticks % TimeSpan::TicksPerSecond == 0) {
			continue;
		}
		text += part;
	}
	return text;
}

std::string DateTime::ToIso() const {
	return ToText("yyyy-MM-ddTHH:mm:ss.FFFFFFFK");
}

std::optional<DateTime> DateTime::ParseExact(std::string_view text, std::string_view format) {
	Reader reader(text);
	for (std::string_view pattern = Pattern(format); !pattern.empty();) {
		PatternPiece piece = TakePiece(pattern, letters);
		bool canBeMissing = piece.plain == "." && pattern.starts_with('F');
		if (!reader.Read(piece) && !canBeMissing) {
			return {};
		}
	}
	return reader.Result();
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
	std::string trimmed = Strings::Trim(text);
	if (auto date = ParseExact(trimmed, "R")) {
		return date->WithKind(TimeKind::Utc);
	}
	static constexpr const char* formats[] = {
		"yyyy-M-dTH:m:s.FFFFFFFK", "yyyy-M-d H:m:s.FFFFFFFK", "yyyy-M-dTH:mK", "yyyy-M-d H:mK", "yyyy-M-d",
		"yyyy/M/d H:m:s.FFFFFFFK", "yyyy/M/d H:m", "yyyy/M/d",
		"M/d/yyyy H:m:s", "M/d/yyyy h:m:s tt", "M/d/yyyy H:m", "M/d/yyyy h:m tt", "M/d/yyyy"};
	for (const char* format : formats) {
		if (auto date = ParseExact(trimmed, format)) {
			return date;
		}
	}
	return {};
}
