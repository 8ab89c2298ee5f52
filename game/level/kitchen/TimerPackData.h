#pragma once

#include "game/foundation/RectTransformData.h"

#include <vector>

// Where the gauges of one kitchen item stand, one for each part.
struct TimerPackData {
	std::string name;
	std::vector<QuillBarrow::RectTransformData> rects;
	RECORD(name, rects)
};

// A restaurant's file "Timer".
struct TimerPackDataList {
	std::string dbVersion;
	std::vector<TimerPackData> list;
	RECORD(dbVersion, list)
};
