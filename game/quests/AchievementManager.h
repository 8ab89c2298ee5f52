#pragma once

#include "game/economy/BOOST_TYPE.h"
#include "game/kitchen/RestaurantUpgradeManager.h"

// Counts what achievements ask for.
class AchievementManager {
public:
	// Starts the achievements of a single day over when their day has passed: that of stars (-1, or 11 once claimed) and that
	// of happiness (17).
	static void CheckResetDateTimeAchievement(int idAchievement, bool isClaim);
	static void ResetScoreCurrentDay();
	static void CountUseBoost(BOOST_TYPE type);
	// The restaurant's stars were set to another number.
	static void ForceSetAchievementStar(int idRes);

	static void CountAddTopping(int restaurant, int toppings);
	// How often each dish was served in a level that was won.
	static void CountServeDishes(int restaurant, int level, const std::map<std::string, Gameplay::RestaurantUpgradeManager::ServeItemInfo>& infos);
	static void LevelWinEvent(int restaurant, int level, int stage, int coins, int customers);
	// A level was lost, or given up.
	static void LevelLoseEvent(int restaurant, int level, int goal);
	static void BackMapEvent(int restaurant, int level);
};
