#pragma once

#include "game/data/DataManagerBase.h"

// How far the player has come on the world tour.
class DataWorldTourProgress : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "world_tour_data"; }
};
