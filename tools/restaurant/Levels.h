#pragma once

#include "game/level/data/DataFile.h"
#include "game/level/data/GameplayConfig.h"
#include "tools/restaurant/Line.h"

// Reads a restaurant's levels, which count what the menu offers:
//
//	level 3
//		stage coins=150 guests=[Burger*4 Burger+Fries*3] every=5 patience=40 noburn
//		stage dishes=14 clock=90 menu=[Burger*3 Fries*2] every=4 patience=35
//
// docs/restaurants.md has all words.
class Levels {
public:
	static LevelData ReadLevel(Line& line, const Gameplay::MenuDataStructure& menu);
	// The steps of a level without end.
	static DataFileEndless ReadEndless(Line& line);
};
