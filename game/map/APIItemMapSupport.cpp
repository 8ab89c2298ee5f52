#include "game/data/APIItemMapSupport.h"

#include "game/ui/texts/Translations.h"

#include <algorithm>

void APIItemMapSupport::GetConfigureMap(std::vector<ItemMapConfigure> listItemMap) {
	ListItemMap = std::move(listItemMap);
	ListIdMap.clear();
	std::map<std::string, std::string> names;
	for (const ItemMapConfigure& row : ListItemMap) {
		ListIdMap.push_back(row.id_map);
		names["REST_NAME_" + std::to_string(row.id_map)] = row.res_name;
	}
	Translations::SetLater(names);
}

// --- the table ---

const ItemMapConfigure* APIItemMapSupport::FindItemMapConfigure(int idRest) {
	auto row = std::find_if(ListItemMap.begin(), ListItemMap.end(), [idRest](const ItemMapConfigure& row) { return row.id_map == idRest; });
	return row == ListItemMap.end() ? nullptr : &*row;
}

// One value of a restaurant's row, or what stands for it when there is no such restaurant.
template <class T>
static T GetValue(int idRest, T ItemMapConfigure::*value, T missing = T()) {
	const ItemMapConfigure* row = APIItemMapSupport::FindItemMapConfigure(idRest);
	return row ? row->*value : missing;
}

static const GameRewards* GetReward(int idRest, std::optional<GameRewards> ItemMapConfigure::*reward) {
	const ItemMapConfigure* row = APIItemMapSupport::FindItemMapConfigure(idRest);
	return row && row->*reward ? &*(row->*reward) : nullptr;
}

int APIItemMapSupport::GetMaxLevelRestaurant(int idRestaurant) {
	return GetValue(idRestaurant, &ItemMapConfigure::num_level);
}

int APIItemMapSupport::GetMaxStageRestaurant(int idRestaurant) {
	return GetValue(idRestaurant, &ItemMapConfigure::num_stage, 1);
}

int APIItemMapSupport::GetKeyRequireToUnlockRest(int idRest) {
	return GetValue(idRest, &ItemMapConfigure::require_key);
}

bool APIItemMapSupport::IsUseNewDBReplay(int mapId) {
	return GetValue(mapId, &ItemMapConfigure::new_replay_db) == 1;
}

std::string APIItemMapSupport::GetUrlAvatarMap(int idRest) {
	return GetValue(idRest, &ItemMapConfigure::link_down_icon);
}

std::string APIItemMapSupport::GetUrlAvatarLockMap(int idRest) {
	return GetValue(idRest, &ItemMapConfigure::link_down_icon_lock);
}

const GameRewards* APIItemMapSupport::GetRewardUnlockRest(int restId) {
	return GetReward(restId, &ItemMapConfigure::reward_unlock);
}

const GameRewards* APIItemMapSupport::GetRewardLastStage(int restId) {
	return GetReward(restId, &ItemMapConfigure::reward_last_stg);
}

bool APIItemMapSupport::CheckHasLevelAfter(int idRest, int levelCheck) {
	const ItemMapConfigure* row = FindItemMapConfigure(idRest);
	return row && levelCheck < row->num_level;
}

// --- gates ---

static const LevelStage* FindGate(int idRest, int level) {
	int index = APIItemMapSupport::GetIndexStageUnlockByLevel(idRest, level);
	return index < 0 ? nullptr : &APIItemMapSupport::FindItemMapConfigure(idRest)->unlock_data[index];
}

int APIItemMapSupport::GetIndexStageUnlockByLevel(int rest_id, int level) {
	const ItemMapConfigure* row = FindItemMapConfigure(rest_id);
	for (size_t i = 0; row && i < row->unlock_data.size(); i++) {
		if (row->unlock_data[i].level == level) {
			return int(i);
		}
	}
	return -1;
}

int APIItemMapSupport::GetNumKeyRequireLevel(int level, int idRest) {
	const LevelStage* gate = FindGate(idRest, level);
	return gate ? gate->num_key : -1;
}

const GameRewards* APIItemMapSupport::GetRewardByLevel(int restId, int level) {
	const LevelStage* gate = FindGate(restId, level);
	return gate && gate->reward ? &*gate->reward : nullptr;
}

bool APIItemMapSupport::HasRewardByLevel(int restId, int level) {
	const GameRewards* reward = GetRewardByLevel(restId, level);
	return reward && reward->HasReward();
}

// --- order ---

int APIItemMapSupport::GetIndexResById(int idRes) {
	auto place = std::find(ListIdMap.begin(), ListIdMap.end(), idRes);
	return place == ListIdMap.end() ? -1 : int(place - ListIdMap.begin()) + 1;
}

int APIItemMapSupport::GetIdRestaurantByIndex(int index) {
	return index >= 0 && index < int(ListIdMap.size()) ? ListIdMap[index] : -1;
}

int APIItemMapSupport::GetRestUnlockByIdRest(int idRest) {
	int position = GetIndexResById(idRest); // also the index of the next one
	return position < 0 ? -1 : GetIdRestaurantByIndex(position);
}

int APIItemMapSupport::GetIdPreviousRest(int idRest) {
	int position = GetIndexResById(idRest);
	return position < 0 ? -1 : GetIdRestaurantByIndex(position - 2);
}

bool APIItemMapSupport::HasLocalResource(int restId) {
	constexpr int COME_WITH_THE_GAME = 2; // the first ones
	return GetIndexResById(restId) <= COME_WITH_THE_GAME;
}

// --- names ---

std::string APIItemMapSupport::GetRestaurantName(int idRes) {
	return GetValue(idRes, &ItemMapConfigure::res_name);
}

// --- nothing calls these yet ---

int APIItemMapSupport::GetStartDataLevelReplay(int idRest) {
	return GetValue(idRest, &ItemMapConfigure::start_data_level_replay, 1);
}
