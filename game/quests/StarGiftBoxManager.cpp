#include "game/quests/StarGiftBoxManager.h"

#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/GameConfigManager.h"
#include "game/level/GameplayManager.h"

// Keys of a restaurant's store.
static const char* const STAGE = "sg";
static const char* const CLAIMED = "cbx"; // the last box that was taken
static const char* const COLLECTED = "stg"; // stars

static int Get(int restaurantId, const std::string& key) {
	return DataManager::Instance()->GetDataRes(restaurantId)->GetInt(key);
}

static void Set(int restaurantId, const std::string& key, int value) {
	DataManager::Instance()->GetDataRes(restaurantId)->SetInt(key, value);
}

static std::string GetHideKey(int restaurantId) {
	return "hidesgb" + std::to_string(restaurantId);
}

std::vector<StarGiftBoxModel> StarGiftBoxManager::GetBoxes(int restaurantId) {
	auto table = GameConfigManager::Get<TableStarGift>();
	if (!table || table->enable == 0) {
		return {};
	}
	return restaurantId == 1 ? table->rest1 : table->restAll;
}

std::vector<StarGiftBoxModel> StarGiftBoxManager::GetBoxes(int restaurantId, int stage) {
	std::vector<StarGiftBoxModel> boxes = GetBoxes(restaurantId);
	std::erase_if(boxes, [stage](const StarGiftBoxModel& box) { return box.stage != stage; });
	return boxes;
}

bool StarGiftBoxManager::IsHide(int restaurantId) { return Get(restaurantId, GetHideKey(restaurantId)) == 1; }
void StarGiftBoxManager::SetHideKey(int restaurantId) { Set(restaurantId, GetHideKey(restaurantId), 1); }
int StarGiftBoxManager::GetCurrentStage(int restaurantId) { return Get(restaurantId, STAGE); }
int StarGiftBoxManager::GetIndexBoxClaimed(int restaurantId) { return Get(restaurantId, CLAIMED); }
int StarGiftBoxManager::GetNumStar(int restaurantId) { return Get(restaurantId, COLLECTED); }
void StarGiftBoxManager::SetClaimGiftBox(int restaurantId, int boxId) { Set(restaurantId, CLAIMED, boxId); }
void StarGiftBoxManager::SetClaimStage(int restaurantId, int stage) { Set(restaurantId, STAGE, stage); }

void StarGiftBoxManager::AddStar(int restaurantId) {
	if (IsHide(restaurantId) || GetBoxes(restaurantId, GetCurrentStage(restaurantId)).empty()) {
		return;
	}
	int stars = GetNumStar(restaurantId);
	if (stars <= 0) {
		SetHideKey(restaurantId);
		return;
	}
	Set(restaurantId, COLLECTED, stars + 1);
	cacheAddStar = true;
	addStarLevel = Gameplay::GameplayManager::CurrentLevel;
}
