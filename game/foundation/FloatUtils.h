#pragma once

#include <string>
#include <string_view>

// Numbers as texts that are the same on every device, for files, servers and analytics.
namespace FloatUtils {
	// Writes all the digits that are needed to read the same number back, with a decimal point: "0.1", "12000".
	std::string GetExactFormat(float value);

	// --- nothing calls these yet ---
	// Reads any usual way to write a number. When the text is none, the value becomes 0 and the result is false.
	bool TryParseExact(std::string_view text, float& value);
}
