#pragma once

#include "game/data/DataManagerBase.h"

// The recipes collected in the recipe event.
class DataEventCollection : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "evt_collection"; }
	std::string GetRecordKey() const override { return "evt_collection"; }
};
