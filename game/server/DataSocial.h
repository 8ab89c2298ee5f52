#pragma once

#include "game/data/DataManagerBase.h"

// Who the player is on the game server and the social platforms. Stays on this device.
class DataSocial : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "social"; }
};
