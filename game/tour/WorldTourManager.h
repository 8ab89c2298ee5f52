#pragma once

#include <string>

// The world tour: levels of all restaurants, outside the map.
class WorldTourManager {
public:
	static inline bool isPlaying = false; // one of its levels is on the screen
	static inline int currentRest = 0;
	static inline int currentTier = 0;
	static inline int worldTourLvl = 0;

	// It has hearts of its own.
	static bool IsUseNewLiveSystem();
	static void TrackingLevelStart();
	// The label of its level for analytics.
	static std::string GetLevelTrackingFormat();
};
