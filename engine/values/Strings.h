#pragma once

#include <string>
#include <string_view>
#include <vector>

// Work on texts. Every text of the game is UTF-8. An operation that looks at single characters works on whole Unicode
// characters; broken UTF-8 reads as U+FFFD.
namespace Strings {
	// The pieces between the separators; an empty text has one empty piece. An empty separator doesn't cut.
	std::vector<std::string> Split(std::string_view text, std::string_view separator, bool skipEmpty = false);
	// The same, cut at each of these ASCII characters.
	std::vector<std::string> SplitAny(std::string_view text, std::string_view separators, bool skipEmpty = false);
	// Whether these bytes can be a text. Other kinds of files, and damaged ones, have control characters that aren't white space.
	bool IsText(std::string_view bytes);
	std::string Join(const std::vector<std::string>& parts, std::string_view separator);
	std::string Replace(std::string_view text, std::string_view from, std::string_view to);

	// The text without the white space at both ends, or at one.
	std::string Trim(std::string_view text);
	std::string TrimStart(std::string_view text);
	std::string TrimEnd(std::string_view text);

	bool Contains(std::string_view text, std::string_view part);

	// Upper and lower case, by the same rules in every language.
	std::string ToLower(std::string_view text);
	std::string ToUpper(std::string_view text);
	bool EqualsIgnoreCase(std::string_view a, std::string_view b);
	// Below 0 when a comes before b, 0 when both are the same, and above 0 otherwise.
	int CompareIgnoreCase(std::string_view a, std::string_view b);

	// The text's characters one by one, and back.
	std::u32string ToUtf32(std::string_view text);
	std::string ToUtf8(std::u32string_view text);
	std::u16string ToUtf16(std::string_view text);
	std::string ToUtf8(std::u16string_view text);
	// The length in UTF-16 units, in which the limits of names and messages are told: an emoji counts as 2.
	int Length(std::string_view text);

	bool IsLetter(char32_t character);
	bool IsDigit(char32_t character);
	bool IsWhiteSpace(char32_t character);
	// The Unicode category in two letters: "Lu", "Nd", "So". Control characters and their like begin with C.
	const char* Category(char32_t character);

	// Bytes as lower-case hexadecimal digits, and back. Anything but pairs of digits raises an Error.
	std::string ToHex(std::string_view bytes);
	std::string FromHex(std::string_view digits);
}
