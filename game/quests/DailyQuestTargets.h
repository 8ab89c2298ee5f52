#pragma once

#include <optional>
#include <vector>

// Where a daily quest can be done now: a restaurant, and a level or an upgrade item of it.
struct DailyQuestTarget {
	int resId = 0;
	int detail = 0;
};

// Looks for such places in the order of the map, among the restaurants that the player can play. Nothing when there is none.
// A level fits when its best stage is the one before tier; skipKeyLevels leaves out those whose key is won there.
class DailyQuestTargets {
public:
	using Target = std::optional<DailyQuestTarget>;

	static Target FindStarLevel(int tier, bool skipKeyLevels);
	// One by chance, of the first that each restaurant has.
	static Target FindAnyStarLevel(int tier, bool skipKeyLevels, int excludeRestId, int levelStart);
	// One whose key is won with that stage.
	static Target FindKeyLevel(int tier);
	// An item whose next level this is.
	static Target FindUpgradeItem(int level);
	static Target FindNotFullyUpgraded();
	// All that are open; 0 excludes none.
	static std::vector<int> GetUnlockedRestaurants(int excludeResId = 0);
};
