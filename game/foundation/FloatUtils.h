#pragma once

#include <string>
#include <string_view>

// Numbers as texts that are the same on every device, for files, servers and analytics.
namespace FloatUtils {
	// With a point and all the digits that are needed to read it back: "0.1", "12000".
	std::string GetExactFormat(float value);
	// Any usual way to write a number. Without one, the value is 0 and the result false.
	bool TryParseExact(std::string_view text, float& value);
}
