#pragma once

#include "game/foundation/ColorAsString.h"

#include <vector>

// Pairs and lists as the files of levels and restaurants hold them. Their names are those of the files.
namespace QuillBarrow {
	struct IntInt {
		int value_1 = 0;
		int value_2 = 0;
		RECORD(value_1, value_2)
	};
	struct IntFloat {
		int value_1 = 0;
		float value_2 = 0;
		RECORD(value_1, value_2)
	};
	struct FloatColor32AsString {
		float value_1 = 0;
		ColorAsString value_2;
		RECORD(value_1, value_2)
	};
	struct StringFloat {
		std::string s;
		float f = 0;
		RECORD(s, f)
	};
	struct IntArray {
		std::vector<int> items;
		RECORD(items)
	};
	struct StringArray {
		std::vector<std::string> items;
		RECORD(items)

		// --- nothing calls these yet ---
		// "rice | soup", for the log.
		std::string ToString() const;
	};

	// --- nothing calls these yet ---
	struct IntColor32 {
		int value_1 = 0;
		Color32 value_2;
		RECORD(value_1, value_2)
	};
}
