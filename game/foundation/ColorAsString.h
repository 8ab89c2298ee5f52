#pragma once

#include "engine/values/Color.h"

#include <optional>
#include <string>

namespace QuillBarrow {
	// A colour as configuration files write it: "#FF8000", with "0x" or alpha if need be.
	struct ColorAsString {
		std::string code;
		RECORD(code)

		ColorAsString(std::string code = {}) : code(std::move(code)) {}
		// Raises an error when the code is no colour.
		Color Value() const;

	private:
		mutable std::optional<Color> value;
	};

	// --- nothing calls these yet ---
	// A text with its colour.
	struct ColorText {
		std::string text;
		Color color = {0, 0, 0, 1};
	};
}
