#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// One piece of a format such as "yyyy/MM/dd": either a letter with a meaning and how often it stands there, or plain text.
// DateTime and TimeSpan write and read their texts with it.
struct PatternPiece {
	char letter = 0;
	int count = 0;
	std::string plain;
};

// Takes the next piece off the format. A backslash, or quotes, make plain text of what has a meaning.
PatternPiece TakePiece(std::string_view& format, std::string_view letters);

// A number with zeros in front, to at least so many digits.
std::string Padded(uint64_t number, int digits);
// The first digits of the fraction of a second; the letter F drops the zeros at the end.
std::string Fraction(uint64_t ticks, const PatternPiece& piece);
