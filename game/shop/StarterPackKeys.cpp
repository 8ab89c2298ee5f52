#include "game/shop/StarterPackKeys.h"

#include "game/data/DataManager.h"

DataManagerBase& StarterPackKeys::GetStore() {
	return *DataManager::GetDataModel()->starterPack;
}

std::string StarterPackKeys::GetKey(const std::string& name, int resId, STARTERPACK_TYPE type) {
	std::string restaurant = std::to_string(resId);
	if (type != STARTERPACK_TYPE::BEGINNER_PACK) {
		return name + restaurant + "_" + std::to_string(int(type));
	}
	return name + restaurant;
}
