#pragma once

#include <string_view>

namespace QuillBarrow {
	// Switches for developers: lines of a file "cheat.txt" beside the program. Without the file all are off.
	class Cheat {
	public:
		static bool Get(std::string_view key);
		// The number behind the key: "numOT3\3".
		static int Get(std::string_view key, int normal);
	};
}
