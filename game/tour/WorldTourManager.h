#pragma once

#include "engine/core/Action.h"

#include <memory>
#include <string>

struct WorldTourData;

// The world tour: levels of all restaurants, outside the map.
class WorldTourManager {
public:
	static inline bool isPlaying = false; // one of its levels is on the screen
	static void ResetVariables() { isPlaying = false; }
	static inline int currentRest = 0;
	static inline int currentTier = 0;
	static inline int worldTourLvl = 0;

	// Asks for the tour that runs now.
	static void FetchEvent(Action<std::shared_ptr<WorldTourData>> onLoaded = {});
	// Plans the reminders before its end.
	static void CheckPushNoti();

	// It has hearts of its own.
	static bool IsUseNewLiveSystem();
	static void TrackingLevelStart();
	// Counts the win if one of its levels was played.
	static void OnGameWin();
	// How analytics events call its level, and that level: "3_1_007".
	static constexpr const char* worldtour_lvl = "worldtour_lvl";
	static std::string GetLevelTrackingFormat();
};
