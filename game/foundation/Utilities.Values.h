#pragma once

#include "engine/values/Vector.h"
#include "game/foundation/BoolExtra.h"

#include <string_view>

// Small conversions of numbers, angles and vectors, for every feature.
namespace QuillBarrow::Utilities {
	// The default when the text is no number.
	int Parse(std::string_view value, int defaultValue = 0);
	float Parse(std::string_view value, float defaultValue);

	bool IsTrue(BOOL_EXTRA value);
	bool IsNotUseless(BOOL_EXTRA value);

	// From 0 to 360.
	float Angle360(float angle);
	// The value, with the owner's parts where it has exactly 0.
	Vector3 MergeIfHasValue(Vector3 owner, Vector3 value);
	Vector2 MergeIfHasValue(Vector2 owner, Vector2 value);
}
