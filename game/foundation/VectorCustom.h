#pragma once

#include "engine/values/Vector.h"

#include <string>

namespace QuillBarrow {
	// Vectors as the files of kitchens, levels and tutorials hold them.
	struct Vector2Custom {
		float x = 0;
		float y = 0;
		RECORD(x, y)

		Vector2 GetValue() const { return {x, y}; }

		// --- nothing calls these yet ---
		void SetValue(Vector2 value);
		// "x = 1, y = 2"
		std::string ToString() const;
	};

	struct Vector3Custom {
		float x = 0;
		float y = 0;
		float z = 0;
		RECORD(x, y, z)

		Vector3 GetValue() const { return {x, y, z}; }

		// --- nothing calls these yet ---
		void SetValue(Vector3 value);
		// Only the name of the type: "QuillBarrow.Vector3Custom".
		std::string ToString() const;
	};
}
