/*
 * No items can be created: the allowed number is 0 and CreateItem returns null, which callers must
 * test for.
 */
#include "game/kitchen/RestaurantController.h"

namespace Gameplay {
	void RestaurantController::OnCoupleActive(bool, const std::string&) {}

	HierachyItemPart* RestaurantController::CreateItem(const std::string&, int, const PlaySpine&) {
		return nullptr;
	}

	int RestaurantController::GetMaxNumberCanCreateNow(const std::string&, int) const {
		return 0;
	}
}
