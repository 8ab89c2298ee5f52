#pragma once

// Levels won in a row give more coins.
class WinningStreakManager {
public:
	static void CountWinning();
	// What comes on top of a level's coins.
	static int GetNumCoinBonus(int coins);
};
