#pragma once

#include "game/level/MODE_GAMEPLAY.h"

#include <string>

struct GoalKind;

// What a won level paid, split as the win popup counts it up. The level's goal decides what pays at all.
//
//	WinFigures figures = WinFigures::Count(GoalKind::GetCurrent(), row->convertCoinRatio);
struct WinFigures {
	MODE_GAMEPLAY goal = MODE_GAMEPLAY::NONE;
	int earn = 0;      // coins for food, or for what the goal counts, and for the winning streak
	int tip = 0;
	int combo = 0;
	int goalCount = 0; // what the goal counted: guests, likes or dishes
	std::string inforKey; // the term that explains the earn figure, and its number
	int inforNumber = 0;

	// Whether a level with this goal can pay tips and combos at all.
	bool UsesTip() const { return goal == MODE_GAMEPLAY::RUSH_HOUR || goal == MODE_GAMEPLAY::COIN; }
	bool UsesCombo() const { return goal != MODE_GAMEPLAY::RUSH_HOUR; }

	// From the counts of the level that has just ended. ratio: the coins that each guest, like or dish is worth.
	static WinFigures Count(const GoalKind& kind, int ratio);
};
