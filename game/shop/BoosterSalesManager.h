#pragma once

#include "game/data/BOOST_TYPE.h"

#include <vector>

// The boosters' sale: one of those that the player has is cheaper for a while, then another one.
class BoosterSalesManager {
public:
	// The next one is due. The map and the tab of boosters show a red dot until the player looks.
	static bool IsAvailable();
	static bool IsPassTimes();
	static std::vector<BOOST_TYPE> GetBoostersAvailable();
	// Another one than now; -1 when luck finds none.
	static int FindRandomBoosters();
	// A BOOST_TYPE; -1: none.
	static int GetSaleBooster();
	static void SetSalseBooster(int boosterId);
	static void SaveTime();
};
