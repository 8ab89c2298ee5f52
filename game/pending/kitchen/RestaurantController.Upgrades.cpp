/*
 * Upgrade requests leave items and sprites as they are, and every item name gives an empty upgrade
 * index.
 */
#include "game/kitchen/RestaurantController.h"

namespace Gameplay {
	void RestaurantController::UpdateUpgrade(const std::string&, bool, bool) {}
	void RestaurantController::UpdateUpgrade(const std::string&, Sprite*) {}
	void RestaurantController::OnAfterUpgradeAll() {}

	std::string RestaurantController::GetQuantityUpgradeIndexFromItemName(const std::string&) const {
		return {};
	}
}
