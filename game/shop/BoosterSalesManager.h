#pragma once

#include <vector>

enum class BOOST_TYPE : int;

// The boosters' sale: one of the unlocked boosters is cheaper for a while, then another one.
class BoosterSalesManager {
public:
	// The next sale is due. The map and the tab of boosters show a red dot until the player looks.
	static bool IsAvailable();
	static bool IsPassTimes();
	static std::vector<BOOST_TYPE> GetBoostersAvailable();
	// A booster for the next sale, by chance: another one than now, if there are several. -1: none is unlocked.
	static int FindRandomBoosters();
	// A BOOST_TYPE; -1: none.
	static int GetSaleBooster();
	static void SetSalseBooster(int boosterId);
	static void SaveTime();
};
