#include "game/foundation/FloatUtils.h"

#include "engine/values/Format.h"

std::string FloatUtils::GetExactFormat(float value) {
	return ToText(value, "R");
}

// --- nothing calls these yet ---

bool FloatUtils::TryParseExact(std::string_view text, float& value) {
	std::optional<float> number = ParseFloat(text, true);
	value = number.value_or(0);
	return number.has_value();
}
