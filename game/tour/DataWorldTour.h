#pragma once

#include "game/data/DataManagerBase.h"

// The levels won on the world tour.
class DataWorldTour : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "world_tour"; }
	std::string GetRecordKey() const override { return "world_tour"; }
};
