#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

// Gauges that tell how hot a part is. Restaurants describe them, but no kitchen has them.
struct HeatTimerInfo {
	std::string animName;
	int type = 0;
	RECORD(animName, type)
};

struct HeatTimerConfigData {
	std::vector<HeatTimerInfo> configs;
	RECORD(configs)
};
