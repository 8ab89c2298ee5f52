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
