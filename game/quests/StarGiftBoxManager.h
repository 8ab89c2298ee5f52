#pragma once

#include "game/foundation/OfPlayer.h"
#include "game/quests/TableStarGift.h"

// The gift boxes on a restaurant's bar of stars. The game's table switches them off, and wins leave no trace. If it didn't, each win would add
// a star, but only to a first one, which no rule gives yet: a restaurant's first win would hide its bar for good, as the last box does.
class StarGiftBoxManager {
public:
	// The restaurant's boxes, of all stages or of one. None while the table switches them off.
	static std::vector<StarGiftBoxModel> GetBoxes(int restaurantId);
	static std::vector<StarGiftBoxModel> GetBoxes(int restaurantId, int stage);

	static bool IsHide(int restaurantId);
	static void SetHideKey(int restaurantId);
	static int GetCurrentStage(int restaurantId);
	static int GetIndexBoxClaimed(int restaurantId); // the giftId of the last box that was taken
	static int GetNumStar(int restaurantId);
	static void SetClaimGiftBox(int restaurantId, int boxId);
	static void SetClaimStage(int restaurantId, int stage);

	// One star more, for a level that was won.
	static void AddStar(int restaurantId);

	// The star that flies to the bar when the map opens, and from which level.
	static inline OfPlayer<bool> cacheAddStar;
	static inline OfPlayer<int> addStarLevel{-1};
	static bool HasCacheAddStar() { return cacheAddStar; }
	static void ResetCacheAddStar() {
		cacheAddStar = false;
		addStarLevel = -1;
	}

	// --- nothing calls these yet ---
	// From which level the star flies to the bar; -1: there is none.
	static int GetLevelAddStar() { return addStarLevel; }
};
