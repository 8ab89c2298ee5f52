#pragma once

#include "game/data/LevelConfigure.h"

// Which levels the map offers, and which one was played again.
class APILevelSupport {
public:
	// Taken off a replayed level's coins when they are counted.
	static inline int lastLevelPlayedScore = 0;

	// Nobody has finished the very first level on this device yet.
	static bool IsFirstTimePlay();

	static inline int levelReplay = -1; // the replay level being played; -1: none
	static bool IsLevelReplay() { return levelReplay != -1; }
	static inline int levelReplayPlayStarAnim = -1; // the one whose star flies when the map opens; -1: none
	static void SetLevelReplay(int level) { levelReplay = levelReplayPlayStarAnim = level; }

	// The levels in a row that were begun without a booster, once there are boosters.
	static void ResetCountUseBoost();
	static void CountNotUseBoost();

	// The level that the map advises to play next; the first one when it has no advice.
	static LevelConfigure GetLevelRecoment(int restId);
	// Whether one who loses this level is reminded to upgrade machines, or ingredients.
	static bool IsShowUpgradeMachineReminder(int restId, int levelId, int tier);
	static bool IsShowUpgradeIngredientReminder(int restId, int levelId, int tier);

	// No offer to go on ends this level.
	static bool DontShowEndOfBoosterLevel(int restId, int levelId, int tier);

	// Whether the chest of a gate was taken. Gates are told by their place in the restaurant's list, or by their level.
	static bool CheckIsClaimGiftByStage(int restId, int indexStage);
	static bool StageIsClaimGift(int restId, int level);
	static void SetKeyClaimGiftState(int restId, int level);
};
