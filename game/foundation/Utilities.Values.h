#pragma once

#include "engine/values/Vector.h"
#include "game/foundation/BoolExtra.h"

#include <string_view>

// Small conversions of numbers, angles and vectors, for every feature.
namespace QuillBarrow::Utilities {
	// The text's number, or the default when it is none.
	int Parse(std::string_view value, int defaultValue = 0);

	// The value, but where one of its parts is exactly 0, the owner's part.
	Vector3 MergeIfHasValue(Vector3 owner, Vector3 value);
	Vector2 MergeIfHasValue(Vector2 owner, Vector2 value);

	// --- nothing calls these yet ---
	// The text's number, or the default when it is none.
	float Parse(std::string_view value, float defaultValue);
	// The same angle from 0 to 360 degrees.
	float Angle360(float angle);
	bool IsTrue(BOOL_EXTRA value);
	bool IsNotUseless(BOOL_EXTRA value);
}
