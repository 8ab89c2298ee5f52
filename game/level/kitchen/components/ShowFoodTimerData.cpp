#include "game/level/kitchen/components/ShowFoodTimerData.h"

#include <algorithm>

const ShowFoodTimerInfo* ShowFoodTimerData::Find(const std::string& animationName) const {
	auto found = std::ranges::find_if(configs, [&](const ShowFoodTimerInfo& config) {
		return config.animName.empty() || config.animName == animationName;
	});
	return found == configs.end() ? nullptr : &*found;
}
