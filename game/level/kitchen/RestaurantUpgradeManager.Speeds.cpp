#include "game/level/kitchen/RestaurantUpgradeManager.h"

#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/TovixUtilities.h"

#include <algorithm>

namespace Gameplay {
	float RestaurantUpgradeManager::GetAnimationTimeScale(const std::string& itemName, const std::string& animationName) const {
		const GameplayConfig& config = ConfigsManager::Instance()->GetRestConfig();
		if (GameplayManager::IsEndless && config.spineTimeScaleItems_Endless) {
			float ofStep = TovixUtilities::GetTimescale(&*config.spineTimeScaleItems_Endless, itemName, animationName, true);
			if (ofStep > 0) {
				return ofStep;
			}
		}
		return TovixUtilities::GetTimescale(&config.spineTimeScaleItems, itemName, animationName, false);
	}

	bool RestaurantUpgradeManager::HasSpineTimescaleUpgrade(const std::string& itemName) const {
		const auto& items = ConfigsManager::Instance()->GetRestConfig().spineTimeScaleItems;
		return std::ranges::find(items, itemName, &SpineTimescaleByItem::itemName) != items.end();
	}
}
