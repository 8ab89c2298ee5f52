#pragma once

#include "engine/core/Members.h"
#include "game/level/MODE_GAMEPLAY.h"

namespace Gameplay {
	// The rules of one stage of a level. Whoever needs other ones changes a copy and hands it to the loader.
	struct GameplayDataRow {
		int isFinish = 0; // the goal's code: see LevelGoals
		bool hardLevel = false;
		int hardLvl = 0;     // 0 normal, 1 hard, 2 super hard
		int timeLevel = 0;   // seconds on the clock, if there is one
		int numCus = 0;      // customers; below 1 as many as the menu row has orders
		int winScore = 0;    // coins, dishes, likes or customers
		int timeInitMin = 0; // seconds between customers, drawn once for the level
		int timeInitMax = 0;
		int timeCusWait = 0; // seconds that a full patience bar lasts
		int timeBar = 0;     // percent of the bar that customers start with
		int isKey = 0;       // 1: winning gives a key of the map
		// Coins that each dish, like or customer is worth at the end. In a rush the win popup counts with it, too, but
		// _CoinMultiWithServedCusInRushHour pays.
		int convertCoinRatio = 0;
		int refillOrder = -1; // percent of the bar that each dish of a larger order gives back; below 0 all of it
		float timeInit = -1;  // seconds between customers, if above 0
		// Only rows outside the level files say which level they are for.
		int rest_id = 0;
		int level = 0;
		int tier = 0;
		float delayFirstCus = 0; // seconds before the first customer comes
		RECORD(isFinish, hardLevel, hardLvl, timeLevel, numCus, winScore, timeInitMin, timeInitMax, timeCusWait, timeBar, isKey,
			convertCoinRatio, refillOrder, timeInit, rest_id, level, tier, delayFirstCus)

		bool IsMode(MODE_GAMEPLAY mode) const;
		bool IsModeTime() const { return IsMode(MODE_GAMEPLAY::TIME); }
		bool IsModeLike() const { return IsMode(MODE_GAMEPLAY::LIKE); }
		bool IsModeDish() const { return IsMode(MODE_GAMEPLAY::SERVED_FOOD); }
		bool IsKey() const { return isKey != 0; }
	};

	// The rules of one step of a level without end.
	struct GameplayDataRowEndless {
		int Level = 0;
		int TimeInitCus = 0; // seconds between customers
		int TimeBar = 0;     // seconds that they wait
		int TimeBurn = 0;    // seconds until ready food burns
		int Goal = 0;        // coins, counted from the level's start, that lead to the next step
		int RefillOrder = 100;
		int DelayFirstCus = -1;
		RECORD(Level, TimeInitCus, TimeBar, TimeBurn, Goal, RefillOrder, DelayFirstCus)
	};
}
