#pragma once

#include "game/foundation/OfPlayer.h"

// Levels won in a row give more coins. A loss ends the row.
class WinningStreakManager {
public:
	static bool EnableFeature();
	// The levels won in a row.
	static int GetNumTimeWinning();
	static void CountWinning();
	// A level was lost.
	static void ResetStreak();

	// Percent, for the level won last and for the next one.
	static int GetCurrentCoinBonus();
	static int GetNextCoinBonus();
	// The bonus for a level's coins, which it also notes in coinGameWinBefore. CountWinning comes first.
	static int GetNumCoinBonus(int coins);
	static inline OfPlayer<int> coinGameWinBefore; // the coins of the level won last, without the bonus; nothing shows them yet

	// The percentage that the player was shown last.
	static int GetCoinBonusBefore();
	static bool HasKeyCountAnim(int percent) { return percent == GetCoinBonusBefore(); }
	static void SetKeyCountAnim(int percent);
};
