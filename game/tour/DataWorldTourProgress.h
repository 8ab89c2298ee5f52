#pragma once

#include "game/data/DataManagerBase.h"

// How far the player has come on the world tour. It has a journal of its own.
class DataWorldTourProgress : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "world_tour_data"; }
};
