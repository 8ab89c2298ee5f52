#pragma once

#include "game/foundation/SmallRecords.h"

// A restaurant's lessons, which the game gets as they are.
class Lessons {
public:
	static constexpr const char* FILE_NAME = "Tutorials.json";

	// The levels and stages that have one: the game looks for lessons only there. Raises an error for what would cost a
	// level its lesson.
	static std::vector<QuillBarrow::IntInt> FindLevels(const std::string& text);
};
