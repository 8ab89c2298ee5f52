#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

struct SplitInfo {
	std::vector<int> thisIndexes;
	std::string itemName;
	int itemIndex = 0;
	RECORD(thisIndexes, itemName, itemIndex)
};

// Parts that are drawn right above a part of another item.
struct SplitData {
	std::vector<SplitInfo> info;
	RECORD(info)
};
