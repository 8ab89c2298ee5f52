#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

struct SamePositionInfo {
	struct SamePositionWith {
		std::string itemName;
		int index = 0;
		RECORD(itemName, index)
	};

	int index = 0;
	std::vector<SamePositionWith> withs;
	RECORD(index, withs)
};

// Parts of several items that share a place: only one of them can be there.
struct SamePositionData {
	std::vector<SamePositionInfo> infos;
	RECORD(infos)
};
