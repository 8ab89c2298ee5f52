#pragma once

#include "engine/core/Members.h"

#include <string>

// One save in a few words: what the player sees when choosing between this device's progress and the server's.
struct StorageData {
	std::string deviceName;
	std::string lastTimeSync;
	int playerGem = 0;
	std::string resName;
	int levelId = 0;
	int resId = 0;
	int coins = 0;
	RECORD(deviceName, lastTimeSync, playerGem, resName, levelId, resId, coins)
};
