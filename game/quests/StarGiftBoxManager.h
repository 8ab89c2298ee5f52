#pragma once

// A restaurant's bar of stars with its gift boxes.
class StarGiftBoxManager {
public:
	// One star more, for a level that was won.
	static void AddStar(int restId);

	// The star that flies to the bar when the map opens, and from which level.
	static inline bool cacheAddStar = false;
	static inline int addStarLevel = -1;
	static void ResetCacheAddStar() {
		cacheAddStar = false;
		addStarLevel = -1;
	}
};
