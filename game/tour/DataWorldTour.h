#pragma once

#include "game/data/DataRecordStore.h"

// The wins in the three world tour levels of one restaurant, up to 3 in each.
struct WorldTourUserRestData {
	int rest_id = 0;
	int lvl1 = 0;
	int lvl2 = 0;
	int lvl3 = 0;
	RECORD(rest_id, lvl1, lvl2, lvl3)
};

// The levels won on the world tour.
class DataWorldTour : public DataRecordStore<int, WorldTourUserRestData> {
public:
	std::string GetStorageKeyPrefix() const override { return "world_tour"; }
};
