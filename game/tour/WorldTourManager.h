#pragma once

#include <string>

// The world tour: levels of all restaurants, outside the map.
class WorldTourManager {
public:
	static inline bool isPlaying = false; // one of its levels is on the screen
	static void ResetVariables() { isPlaying = false; }
	static inline int currentRest = 0;
	static inline int currentTier = 0;
	static inline int worldTourLvl = 0;

	// It has hearts of its own.
	static bool IsUseNewLiveSystem();
	static void TrackingLevelStart();
	// Counts the win if one of its levels was played.
	static void OnGameWin();
	// How analytics events call its level, and that level: "3_1_007".
	static constexpr const char* worldtour_lvl = "worldtour_lvl";
	static std::string GetLevelTrackingFormat();
};
