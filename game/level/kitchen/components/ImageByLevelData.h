#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

struct ImageByLevelInfor {
	int levelFrom = 0;
	int levelTo = 0; // included
	std::string imageName;
	RECORD(levelFrom, levelTo, imageName)
};

namespace Gameplay {
	// An item that looks different in later levels.
	struct ImageByLevelData {
		std::vector<ImageByLevelInfor> items; // the first holds for all other levels
		RECORD(items)

		// The picture for the level being played.
		std::string GetImageName() const;
	};
}
