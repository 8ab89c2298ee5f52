#include "game/shop/StarterPackKeys.h"

#include "game/data/DataManager.h"

#include <map>

static const std::map<std::string, std::string> oldNames = {
	{"sftime", "show_first_time"},
	{"sttime", "st_timer_res"},
	{"buyst", "buy_st_res"},
	{"lvlp", "level_played"},
	{"lvlfail", "level_fail_res"},
	{"sstfc", "show_st_failure_count"},
};

DataManagerBase& StarterPackKeys::GetStore() {
	return *DataManager::GetDataModel()->starterPack;
}

static void MoveOldValue(const std::string& oldKey, const std::string& key) {
	DataManagerBase& store = StarterPackKeys::GetStore();
	if (!store.HasKey(oldKey)) {
		return;
	}
	if (store.GetInt(key) == 0 && store.GetInt(oldKey) != 0) {
		store.SetInt(key, store.GetInt(oldKey));
	}
	if (store.GetString(key).empty() && !store.GetString(oldKey).empty()) {
		store.SetString(key, store.GetString(oldKey));
	}
	store.Delete(oldKey);
}

std::string StarterPackKeys::GetKey(const std::string& name, int resId, STARTERPACK_TYPE type) {
	std::string restaurant = std::to_string(resId);
	if (type != STARTERPACK_TYPE::BEGINNER_PACK) {
		return name + restaurant + "_" + std::to_string(int(type));
	}
	MoveOldValue(oldNames.at(name) + restaurant, name + restaurant);
	return name + restaurant;
}
