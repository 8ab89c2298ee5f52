#pragma once

#include "engine/core/OfRun.h"

// Which level is being played, or was played last; on the map, the restaurant of the page that is shown. GameplayManager, which
// runs the level, sets it, and so does the map when it turns a page. Ask here if you only want to know where the player is.
struct PlayedLevel {
	static inline OfRun<int> CurrentRestaurant{1};
	static inline OfRun<int> CurrentLevel{1}; // in an endless level the step
	static inline OfRun<int> CurrentClass{1}; // the stage
	// A step of the weekly restaurant event, whose levels have no end.
	static inline OfRun<bool> IsEndless;
};
