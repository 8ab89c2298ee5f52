#pragma once

#include "game/foundation/OfPlayer.h"
#include "game/quests/TableStarGift.h"

// The gift boxes on a restaurant's bar of stars. A win adds a star, once the restaurant has a first one; nobody gives that by
// now. A restaurant without one, or with all boxes taken, hides its bar for good.
class StarGiftBoxManager {
public:
	// Its boxes in all stages, in their order. None while they are switched off: then nothing here is stored either.
	static std::vector<StarGiftBoxModel> GetBoxes(int restaurantId);
	static std::vector<StarGiftBoxModel> GetBoxes(int restaurantId, int stage);

	static bool IsHide(int restaurantId);
	static void SetHideKey(int restaurantId);
	static int GetCurrentStage(int restaurantId);
	static int GetIndexBoxClaimed(int restaurantId); // its giftId
	static int GetNumStar(int restaurantId);
	static void SetClaimGiftBox(int restaurantId, int boxId);
	static void SetClaimStage(int restaurantId, int stage);

	// One star more, for a level that was won.
	static void AddStar(int restaurantId);

	// The star that flies to the bar when the map opens, and from which level.
	static inline OfPlayer<bool> cacheAddStar;
	static inline OfPlayer<int> addStarLevel{-1};
	static bool HasCacheAddStar() { return cacheAddStar; }
	static int GetLevelAddStar() { return addStarLevel; }
	static void ResetCacheAddStar() {
		cacheAddStar = false;
		addStarLevel = -1;
	}
};
