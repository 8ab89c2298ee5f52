#pragma once

#include <optional>
#include <vector>

// Where a daily quest can be done now: a restaurant, and a level or an upgrade item of it.
struct DailyQuestTarget {
	int resId = 0;
	int detail = 0;
};

// Looks for such places in the order of the map, among the restaurants that the player can play. Nothing when there is none.
// A level fits when tier is the next stage to win there; skipKeyLevels leaves out levels where that stage brings a key.
class DailyQuestTargets {
public:
	using Target = std::optional<DailyQuestTarget>;

	static Target FindStarLevel(int tier, bool skipKeyLevels);
	// One of the restaurants by chance, with its first level that fits.
	static Target FindAnyStarLevel(int tier, bool skipKeyLevels, int excludeRestId, int levelStart);
	// A level where that stage brings a key.
	static Target FindKeyLevel(int tier);
	// An item whose next level this is.
	static Target FindUpgradeItem(int level);
	static Target FindNotFullyUpgraded();
	// Without excludeResId.
	static std::vector<int> GetUnlockedRestaurants(int excludeResId = 0);
};
