#pragma once

#include <span>
#include <string_view>

// Gives the values of an enumeration, counted from 0, the names by which templates call them:
//
//	enum class FillMethod { Horizontal, Vertical, Radial };
//	ENUM_NAMES(FillMethod, "horizontal", "vertical", "radial")
#define ENUM_NAMES(Enum, ...) \
	inline std::span<const std::string_view> NamesOf(Enum) { \
		static constexpr std::string_view names[] = {__VA_ARGS__}; \
		return names; \
	}

// The name of such a value; empty for one that has none.
template <class Enum>
std::string_view NameOf(Enum value) {
	auto names = NamesOf(value);
	return size_t(value) < names.size() ? names[size_t(value)] : std::string_view();
}

// The value of that name. False, and nothing is set, when there is none.
template <class Enum>
bool ReadName(std::string_view name, Enum& value) {
	auto names = NamesOf(value);
	for (size_t i = 0; i < names.size(); i++) {
		if (names[i] == name) {
			value = Enum(i);
			return true;
		}
	}
	return false;
}
