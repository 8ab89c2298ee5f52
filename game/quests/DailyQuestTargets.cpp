#include "game/quests/DailyQuestTargets.h"

#include "engine/values/Random.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/GameUtils.Rules.h"
#include "game/upgrades/UpgradeUtils.h"

#include <algorithm>

using Target = DailyQuestTargets::Target;

static bool HasStarsLeft(const ItemMapConfigure& restaurant) {
	return APIItemMapSupport::RestCanPlayNow(restaurant.id_map) &&
		GameUtils::GetDataRest(restaurant.id_map)->GetStars() < restaurant.num_level * restaurant.num_stage;
}

// The highest level that can be played: a gate may stand before the next one.
static int GetLastLevel(const ItemMapConfigure& restaurant) {
	int passed = DataManager::Instance()->GetRestaurantLevels(restaurant.id_map);
	bool isAtGate = APIItemMapSupport::GetIndexStageUnlockByLevel(restaurant.id_map, passed) != -1;
	return std::min(restaurant.num_level, isAtGate ? APIItemMapSupport::GetLevelShowByKey(restaurant.id_map) : passed + 1);
}

enum class LevelKey { Any, With, Without };

static Target FindLevel(const ItemMapConfigure& restaurant, int first, int last, int tier, LevelKey key) {
	for (int level = std::max(first, 1); level <= last; level++) {
		bool isNext = DataManager::Instance()->GetLevelStage(restaurant.id_map, level) + 1 == tier;
		if (isNext && (key == LevelKey::Any || APIItemMapSupport::CheckLevelHasKey(restaurant.id_map, level, tier) == (key == LevelKey::With))) {
			return DailyQuestTarget{restaurant.id_map, level};
		}
	}
	return {};
}

Target DailyQuestTargets::FindStarLevel(int tier, bool skipKeyLevels) {
	for (const ItemMapConfigure& restaurant : APIItemMapSupport::ListItemMap) {
		if (!HasStarsLeft(restaurant)) {
			continue;
		}
		if (Target found = FindLevel(restaurant, 1, GetLastLevel(restaurant), tier, skipKeyLevels ? LevelKey::Without : LevelKey::Any)) {
			return found;
		}
	}
	return {};
}

Target DailyQuestTargets::FindAnyStarLevel(int tier, bool skipKeyLevels, int excludeRestId, int levelStart) {
	std::vector<DailyQuestTarget> found;
	for (const ItemMapConfigure& restaurant : APIItemMapSupport::ListItemMap) {
		if (restaurant.id_map == excludeRestId || !HasStarsLeft(restaurant)) {
			continue;
		}
		if (Target first = FindLevel(restaurant, levelStart, GetLastLevel(restaurant), tier, skipKeyLevels ? LevelKey::Without : LevelKey::Any)) {
			found.push_back(*first);
		}
	}
	return found.empty() ? Target() : found[Random::Range(0, int(found.size()))];
}

Target DailyQuestTargets::FindKeyLevel(int tier) {
	for (const ItemMapConfigure& restaurant : APIItemMapSupport::ListItemMap) {
		if (!HasStarsLeft(restaurant)) {
			continue;
		}
		if (Target found = FindLevel(restaurant, 1, restaurant.num_level, tier, LevelKey::With)) {
			return found;
		}
	}
	return {};
}

Target DailyQuestTargets::FindUpgradeItem(int level) {
	for (int restaurant : GetUnlockedRestaurants()) {
		int item = UpgradeUtils::FindItemCanUpgradeByLevel(restaurant, level);
		if (item != -1) {
			return DailyQuestTarget{restaurant, item};
		}
	}
	return {};
}

Target DailyQuestTargets::FindNotFullyUpgraded() {
	for (int restaurant : GetUnlockedRestaurants()) {
		if (UpgradeUtils::FindResIdNotFullUpgradeAllItemUnlocked(restaurant)) {
			return DailyQuestTarget{restaurant};
		}
	}
	return {};
}

std::vector<int> DailyQuestTargets::GetUnlockedRestaurants(int excludeResId) {
	std::vector<int> restaurants;
	for (int id : APIItemMapSupport::ListIdMap) {
		if (id != excludeResId && GameUtils::IsRestaurantUnLocked(id)) {
			restaurants.push_back(id);
		}
	}
	return restaurants;
}
