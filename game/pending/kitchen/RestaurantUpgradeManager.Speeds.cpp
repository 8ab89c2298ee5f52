/*
 * No speed upgrades apply: every animation gets a scale of 1.
 */
#include "game/kitchen/RestaurantUpgradeManager.h"

namespace Gameplay {
	float RestaurantUpgradeManager::GetAnimationTimeScale(const std::string&, const std::string&) const {
		return 1;
	}

	bool RestaurantUpgradeManager::HasSpineTimescaleUpgrade(const std::string&) const {
		return false;
	}
}
