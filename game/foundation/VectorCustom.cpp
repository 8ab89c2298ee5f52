#include "game/foundation/VectorCustom.h"

#include "engine/values/Format.h"

// --- nothing calls these yet ---

namespace QuillBarrow {
	void Vector2Custom::SetValue(Vector2 value) {
		x = value.x;
		y = value.y;
	}

	std::string Vector2Custom::ToString() const {
		return Format("x = {0}, y = {1}", x, y);
	}

	void Vector3Custom::SetValue(Vector3 value) {
		x = value.x;
		y = value.y;
		z = value.z;
	}

	std::string Vector3Custom::ToString() const {
		return "QuillBarrow.Vector3Custom";
	}
}
