#pragma once

#include "game/data/DataManagerBase.h"

// A store for the lollipop truck alone. The truck keeps its values in the common store, so nobody makes this one.
class DataLollipop : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "Lollipop"; }
};
