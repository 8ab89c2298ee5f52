#include "game/foundation/Utilities.Values.h"

#include "engine/values/Format.h"

#include <cmath>

namespace QuillBarrow {
	static float Merge(float owner, float value) {
		return value == 0 ? owner : value;
	}

	int Utilities::Parse(std::string_view value, int defaultValue) {
		return ParseInt(value).value_or(defaultValue);
	}

	Vector3 Utilities::MergeIfHasValue(Vector3 owner, Vector3 value) {
		return {Merge(owner.x, value.x), Merge(owner.y, value.y), Merge(owner.z, value.z)};
	}

	Vector2 Utilities::MergeIfHasValue(Vector2 owner, Vector2 value) {
		return {Merge(owner.x, value.x), Merge(owner.y, value.y)};
	}

	// --- nothing calls these yet ---

	float Utilities::Parse(std::string_view value, float defaultValue) {
		return ParseFloat(value).value_or(defaultValue);
	}

	float Utilities::Angle360(float angle) {
		float rest = std::fmod(angle, 360.f);
		return angle < 0 ? rest + 360 : rest;
	}

	bool Utilities::IsTrue(BOOL_EXTRA value) {
		return value == BOOL_EXTRA::TRUE;
	}

	bool Utilities::IsNotUseless(BOOL_EXTRA value) {
		return value == BOOL_EXTRA::TRUE || value == BOOL_EXTRA::FALSE;
	}
}
