#pragma once

#include "game/data/DataManagerBase.h"

// The cards collected in the card event.
class DataEventFood : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "evt_food"; }
	std::string GetRecordKey() const override { return "evt_food"; }
};
