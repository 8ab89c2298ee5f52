#include "engine/values/Strings.h"

#include "engine/core/Log.h"

#include <unicode/uchar.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <algorithm>

namespace {
	// The character at a place of the text, which moves on behind it.
	char32_t Next(std::string_view text, size_t& at) {
		UChar32 character = 0;
		U8_NEXT_OR_FFFD(text.data(), at, text.size(), character);
		return static_cast<char32_t>(character);
	}

	void Append(std::string& text, char32_t character) {
		char bytes[U8_MAX_LENGTH];
		int count = 0;
		bool isWrong = character > 0x10ffff || U_IS_SURROGATE(character);
		U8_APPEND_UNSAFE(bytes, count, isWrong ? 0xfffd : character);
		text.append(bytes, count);
	}

	std::string Mapped(std::string_view text, UChar32 (*map)(UChar32)) {
		std::string result;
		result.reserve(text.size());
		for (size_t at = 0; at < text.size();) {
			Append(result, static_cast<char32_t>(map(static_cast<UChar32>(Next(text, at)))));
		}
		return result;
	}

	// Where the white space at the start ends.
	size_t SkipBlanks(std::string_view text) {
		for (size_t at = 0; at < text.size();) {
			size_t start = at;
			if (!Strings::IsWhiteSpace(Next(text, at))) {
				return start;
			}
		}
		return text.size();
	}

	// Where the white space at the end begins.
	size_t FindBlanksAtEnd(std::string_view text) {
		size_t end = 0;
		for (size_t at = 0; at < text.size();) {
			if (!Strings::IsWhiteSpace(Next(text, at))) {
				end = at;
			}
		}
		return end;
	}

	template <class Find>
	std::vector<std::string> Cut(std::string_view text, size_t length, bool skipEmpty, Find find) {
		std::vector<std::string> parts;
		for (size_t start = 0; start <= text.size();) {
			size_t end = std::min(find(start), text.size());
			if (end > start || !skipEmpty) {
				parts.emplace_back(text.substr(start, end - start));
			}
			start = end + length;
		}
		return parts;
	}
}

std::vector<std::string> Strings::Split(std::string_view text, std::string_view separator, bool skipEmpty) {
	if (separator.empty()) {
		return Cut(text, 1, skipEmpty, [&](size_t) { return text.size(); });
	}
	return Cut(text, separator.size(), skipEmpty, [&](size_t start) { return text.find(separator, start); });
}

std::vector<std::string> Strings::SplitAny(std::string_view text, std::string_view separators, bool skipEmpty) {
	return Cut(text, 1, skipEmpty, [&](size_t start) { return text.find_first_of(separators, start); });
}

bool Strings::IsText(std::string_view bytes) {
	return std::none_of(bytes.begin(), bytes.end(), [](unsigned char byte) {
		return (byte < ' ' && (byte < '\t' || byte > '\r')) || byte == 0x7F;
	});
}

std::string Strings::Join(const std::vector<std::string>& parts, std::string_view separator) {
	std::string text;
	for (size_t i = 0; i < parts.size(); i++) {
		text += i ? separator : "";
		text += parts[i];
	}
	return text;
}

std::string Strings::Replace(std::string_view text, std::string_view from, std::string_view to) {
	return from.empty() ? std::string(text) : Join(Split(text, from), to);
}

std::string Strings::Trim(std::string_view text) {
	return TrimStart(text.substr(0, FindBlanksAtEnd(text)));
}

std::string Strings::TrimStart(std::string_view text) {
	return std::string(text.substr(SkipBlanks(text)));
}

std::string Strings::TrimEnd(std::string_view text) {
	return std::string(text.substr(0, FindBlanksAtEnd(text)));
}

bool Strings::Contains(std::string_view text, std::string_view part) {
	return text.find(part) != std::string_view::npos;
}

std::string Strings::ToLower(std::string_view text) {
	return Mapped(text, u_tolower);
}

std::string Strings::ToUpper(std::string_view text) {
	return Mapped(text, u_toupper);
}

bool Strings::EqualsIgnoreCase(std::string_view a, std::string_view b) {
	return CompareIgnoreCase(a, b) == 0;
}

int Strings::CompareIgnoreCase(std::string_view a, std::string_view b) {
	size_t atA = 0;
	size_t atB = 0;
	while (atA < a.size() && atB < b.size()) {
		UChar32 first = u_foldCase(static_cast<UChar32>(Next(a, atA)), U_FOLD_CASE_DEFAULT);
		UChar32 second = u_foldCase(static_cast<UChar32>(Next(b, atB)), U_FOLD_CASE_DEFAULT);
		if (first != second) {
			return first < second ? -1 : 1;
		}
	}
	return (atA < a.size()) - (atB < b.size());
}

std::u32string Strings::ToUtf32(std::string_view text) {
	std::u32string characters;
	for (size_t at = 0; at < text.size();) {
		characters += Next(text, at);
	}
	return characters;
}

std::string Strings::ToUtf8(std::u32string_view text) {
	std::string result;
	for (char32_t character : text) {
		Append(result, character);
	}
	return result;
}

std::u16string Strings::ToUtf16(std::string_view text) {
	std::u16string result;
	for (size_t at = 0; at < text.size();) {
		char32_t character = Next(text, at);
		if (character > 0xffff) {
			result += static_cast<char16_t>(U16_LEAD(character));
			result += static_cast<char16_t>(U16_TRAIL(character));
		} else {
			result += static_cast<char16_t>(character);
		}
	}
	return result;
}

std::string Strings::ToUtf8(std::u16string_view text) {
	std::string result;
	for (size_t at = 0; at < text.size();) {
		char32_t character = 0;
		U16_NEXT(text.data(), at, text.size(), character);
		Append(result, character);
	}
	return result;
}

int Strings::Length(std::string_view text) {
	int length = 0;
	for (size_t at = 0; at < text.size();) {
		length += U16_LENGTH(Next(text, at));
	}
	return length;
}

bool Strings::IsLetter(char32_t character) {
	return u_isalpha(static_cast<UChar32>(character));
}

bool Strings::IsDigit(char32_t character) {
	return u_isdigit(static_cast<UChar32>(character));
}

bool Strings::IsWhiteSpace(char32_t character) {
	return u_isUWhiteSpace(static_cast<UChar32>(character));
}

const char* Strings::Category(char32_t character) {
	// In the order of ICU's numbers.
	static constexpr const char* names[] = {"Cn", "Lu", "Ll", "Lt", "Lm", "Lo", "Mn", "Me", "Mc", "Nd", "Nl", "No", "Zs", "Zl", "Zp",
		"Cc", "Cf", "Co", "Cs", "Pd", "Ps", "Pe", "Pc", "Po", "Sm", "Sc", "Sk", "So", "Pi", "Pf"};
	return names[u_charType(static_cast<UChar32>(character))];
}

std::string Strings::ToHex(std::string_view bytes) {
	static constexpr const char* digits = "0123456789abcdef";
	std::string text;
	for (unsigned char byte : bytes) {
		text += digits[byte / 16];
		text += digits[byte % 16];
	}
	return text;
}

std::string Strings::FromHex(std::string_view digits) {
	auto value = [&](char digit) {
		if (digit >= '0' && digit <= '9') {
			return digit - '0';
		}
		char lower = static_cast<char>(digit | 32);
		if (lower >= 'a' && lower <= 'f') {
			return lower - 'a' + 10;
		}
		throw Error("Not a hexadecimal text: \"" + std::string(digits.substr(0, 40)) + "\".");
	};
	if (digits.size() % 2 != 0) {
		throw Error("A hexadecimal text has two digits for each byte: \"" + std::string(digits.substr(0, 40)) + "\".");
	}
	std::string bytes;
	for (size_t i = 0; i < digits.size(); i += 2) {
		bytes += static_cast<char>(value(digits[i]) * 16 + value(digits[i + 1]));
	}
	return bytes;
}
