#pragma once

#include "game/data/DataManagerBase.h"

// What the lollipop truck remembers. Its manager makes it.
class DataLollipop : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "Lollipop"; }
};
