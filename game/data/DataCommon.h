#pragma once

#include "game/data/DataManagerBase.h"

// The store of values that belong to no feature of their own, such as the invite code "invited_by".
class DataCommon : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "common"; }
};
