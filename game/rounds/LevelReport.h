#pragma once

#include "game/data/AnalyticDatas.h"

namespace Gameplay {
	struct GameplayDataRow;
}

// What analytics hear of a level that has just ended, whatever its kind: the boosters used in it, the offers to go on, the
// goal and what was reached of it, and how well the restaurant stands. TellMilestone also tells of levels that begin.
namespace LevelReport {
	// Without a row there was no goal.
	AnalyticDatas Make(const std::string& level, int restaurant, const Gameplay::GameplayDataRow* row);
	// For levels that can be played with all boosters.
	void AddNewBoosters(AnalyticDatas& report);
	// What the level brought, by what it was paid for.
	void AddCoins(AnalyticDatas& report);
	void AddUpgrades(AnalyticDatas& report, int restaurant);
	void AddCause(AnalyticDatas& report);

	// Some levels of the map's first two restaurants have reports of their own, such as "Rest1_Level5_Open". level: its name there.
	void TellMilestone(const std::string& what, const std::string& level);
}
