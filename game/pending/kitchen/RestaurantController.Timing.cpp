/*
 * Boost and combo timing has no effect: no timer is hidden, no item is reset and no icon is
 * played.
 */
#include "game/kitchen/RestaurantController.h"

namespace Gameplay {
	void RestaurantController::CheckAndHideAllTimersWhenUsingBoostNoBurnt() {}
	void RestaurantController::ResetAllItemsToCookedAnimation() {}
	void RestaurantController::UpdateTimescalesDurationsFrom_BoostTime(bool) {}
	void RestaurantController::PerformBoostIcons(IMAGE_MEANING_TYPE, bool) {}
	void RestaurantController::UpdateTimeCombo() {}
}
