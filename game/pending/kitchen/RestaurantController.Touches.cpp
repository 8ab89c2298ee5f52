/*
 * Refuses interactions: state changes, serving and the trash lookup return false and alter
 * nothing. TryGetHierachyItem is the exception and searches the real item map.
 */
#include "game/kitchen/RestaurantController.h"

namespace Gameplay {
	HierachyItem* RestaurantController::TryGetHierachyItem(const std::string& itemName) const {
		// Unlike operator[], find adds no entry for an unknown name and can be used in a const
		// method. The raw pointer returned doesn't own the item.
		auto found = hierachyItems_s.find(itemName);
		return found == hierachyItems_s.end() ? nullptr : found->second.get();
	}

	bool RestaurantController::OnInteractToChangeState(HierachyItemPart*, const std::string&, const ChangeStateRules&, const std::string&, bool) {
		return false;
	}

	bool RestaurantController::OnInteractToChangeState(HierachyItemPart*, const std::string&, const std::vector<SpineStateByInteractionInfo>&, HierachyItem*, bool) {
		return false;
	}

	bool RestaurantController::OnInteractToServe(const std::string&, HierachyItemPart*, USER_INTERACTION_TYPE) {
		return false;
	}

	bool RestaurantController::Serve(const std::string&, Vector3) {
		return false;
	}

	bool RestaurantController::SetState(const std::string&, const std::string&, const std::string&, bool, bool) {
		return false;
	}

	bool RestaurantController::SetState(const std::string&, const SpineState&, const std::string&, bool, bool) {
		return false;
	}

	bool RestaurantController::SetState(const std::string&, const SpineState&, int, const std::string&, bool, bool) {
		return false;
	}

	// The position isn't written when the answer is false, so a caller must not read it then.
	bool RestaurantController::GetTrashItem(Vector3&) const {
		return false;
	}

	Routine RestaurantController::CheckForAutoServing_CRT() {
		// This statement makes the body a coroutine, one that ends without waiting.
		co_return;
	}
}
