#pragma once

#include "engine/core/Members.h"
#include "game/level/kitchen/components/FOOD_TIMER_TYPE.h"
#include "game/ui/sound/TypeAudio.h"

#include <string>
#include <vector>

// The gauge that shows beside a part while an animation runs.
struct ShowFoodTimerInfo {
	std::string animName; // empty: any
	FOOD_TIMER_TYPE type = FOOD_TIMER_TYPE::COOKING;
	bool offWhenCompleted = false; // goes by itself when it is full
	TypeAudio playSoundCooking = TypeAudio::None; // restaurants' files may have it. Nobody plays it: cookingSoundName tells the sound
	std::string cookingSoundName;  // heard as long as it runs
	bool playSoundCookDone = false;
	RECORD(animName, type, offWhenCompleted, playSoundCooking, cookingSoundName, playSoundCookDone)
};

struct ShowFoodTimerData {
	std::string playTimeByItem; // whose upgrade gives the times; empty: this item's
	std::vector<ShowFoodTimerInfo> configs;
	RECORD(playTimeByItem, configs)

	// The gauge of an animation. Null when it shows none.
	const ShowFoodTimerInfo* Find(const std::string& animationName) const;
};
