#pragma once

#include "game/economy/BOOST_TYPE.h"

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
	// A level was lost, or given up.
	static void LevelLoseEvent(int restaurant, int level, int goal);
	static void BackMapEvent(int restaurant, int level);
};
