#pragma once

#include "game/foundation/OfPlayer.h"

// What the win and lose popups and the map remember of the level that ended last.
class LevelResult {
public:
	// Lost last, for the map's hint; 0: none.
	static inline OfPlayer<int> lvGameLose;
	// A level was won, and the map hasn't shown an advertisement since.
	static inline OfPlayer<bool> isWinLevel;
	// This win brought the restaurant's last missing key.
	static inline OfPlayer<bool> isLastKeyCollected;
};
