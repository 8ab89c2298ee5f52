#pragma once

// Levels won in a row give more coins.
class WinningStreakManager {
public:
	static void CountWinning();
	// What comes on top of a level's coins.
	static int GetNumCoinBonus(int coins);
	static inline int coinGameWinBefore = 0; // the coins of the level won last, without the bonus
	// The percentage shown last.
	static int GetCoinBonusBefore();
	// A level was lost.
	static void ResetStreak();
};
