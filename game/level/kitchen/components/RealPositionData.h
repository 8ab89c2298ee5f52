#pragma once

#include "game/foundation/VectorCustom.h"

#include <vector>

// How far from each part the food is really seen, for items whose pictures are larger than they look.
struct RealPositionData {
	std::vector<QuillBarrow::Vector3Custom> realPositions;
	RECORD(realPositions)
};
