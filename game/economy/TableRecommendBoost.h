#pragma once

#include "game/data/ConfigText.h"

// The boosters that help with one kind of level, the best one first.
struct RecommendData {
	int type = 0; // the goal's code
	std::vector<int> recommend; // of BOOST_TYPE
	RECORD(type, recommend)
};

// Which boosters are recommended. A goal without a row has none.
class TableRecommendBoost {
	CONFIG_TABLE(TableRecommendBoost, "table_recommend_boost.json")
	std::vector<RecommendData> config;
};
