#pragma once

#include "game/level/MODE_GAMEPLAY.h"

#include <functional>
#include <string>
#include <vector>

// What the goal codes in the levels' data stand for: each code from 1 up is a set of modes.
// ConfigsManager offers the same list to the level, unless its file brings another one.
class LevelGoals {
public:
	// The set of code 1 comes first.
	static const std::vector<std::vector<MODE_GAMEPLAY>>& GetAll();
	// False for a code that there isn't.
	static bool Has(int code, MODE_GAMEPLAY mode);
	// Whether a level has one of the modes that the settings name. Names that nobody knows are skipped.
	static bool HasAny(const std::vector<std::string>& names, const std::function<bool(MODE_GAMEPLAY)>& has);
};
