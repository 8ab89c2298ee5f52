#pragma once

#include "game/shop/STARTERPACK_TYPE.h"

#include <string>

class DataManagerBase;

// Where StarterPackManager keeps what it notes of each restaurant's packs.
namespace StarterPackKeys {
	DataManagerBase& GetStore();
	// "sttime4"; for the packs after the first "sttime4_2".
	std::string GetKey(const std::string& name, int resId, STARTERPACK_TYPE type = STARTERPACK_TYPE::BEGINNER_PACK);
}
