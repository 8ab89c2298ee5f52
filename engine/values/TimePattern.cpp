#include "engine/values/TimePattern.h"

#include "engine/values/TimeSpan.h"

#include <algorithm>

PatternPiece TakePiece(std::string_view& format, std::string_view letters) {
	char first = format[0];
	// "%" only keeps a single letter from being taken for the name of a usual form.
	if (first == '%' && format.size() > 1) {
		format.remove_prefix(1);
		return TakePiece(format, letters);
	}
	if (first == '\\' && format.size() > 1) {
		PatternPiece piece{0, 0, std::string(1, format[1])};
		format.remove_prefix(2);
		return piece;
	}
	size_t end = first == '\'' || first == '"' ? format.find(first, 1) : std::string_view::npos;
	if (end != std::string_view::npos) {
		PatternPiece piece{0, 0, std::string(format.substr(1, end - 1))};
		format.remove_prefix(end + 1);
		return piece;
	}
	if (letters.find(first) == std::string_view::npos) {
		format.remove_prefix(1);
		return {0, 0, std::string(1, first)};
	}
	size_t count = std::min(format.find_first_not_of(first), format.size());
	format.remove_prefix(count);
	return {first, static_cast<int>(count), ""};
}

std::string Padded(uint64_t number, int digits) {
	std::string text = std::to_string(number);
	return std::string(std::max(digits - static_cast<int>(text.size()), 0), '0') + text;
}

std::string Fraction(uint64_t ticks, const PatternPiece& piece) {
	std::string digits = Padded(ticks % TimeSpan::TicksPerSecond, 7).substr(0, piece.count);
	if (piece.letter == 'F') {
		digits.resize(digits.find_last_not_of('0') + 1);
	}
	return digits;
}
