#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

// Which animation follows when one is over: cooking, ready, burnt.
struct StateFlowInfo {
	std::string fromAnimation; // empty: any
	std::string toAnimation;
	bool isLoop = true;
	RECORD(fromAnimation, toAnimation, isLoop)
};

struct StateFlowData {
	std::vector<StateFlowInfo> flows;
	RECORD(flows)
};
