#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

// Gauges that tell how hot a part is. Restaurants' files may describe them; the kitchen shows none.
struct HeatTimerInfo {
	std::string animName;
	int type = 0;
	RECORD(animName, type)
};

struct HeatTimerConfigData {
	std::vector<HeatTimerInfo> configs;
	RECORD(configs)
};
