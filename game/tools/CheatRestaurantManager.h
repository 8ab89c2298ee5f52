#pragma once

// For developers: plays any level with any state of the kitchen.
class CheatRestaurantManager {
public:
	static inline bool isPlayCheat = false; // the level was started from their panel
	// Upgrades the kitchen as players have it by then, and by so many more.
	static void LoadUpgradeCheat(int idRest, int level, int tier, int numberpgradeAdd, bool replayLevel);
};
