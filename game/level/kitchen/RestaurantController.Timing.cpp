#include "game/level/kitchen/RestaurantController.h"

#include "game/level/GameplayManager.h"
#include "game/level/hud/UIManager.h"

namespace Gameplay {
	void RestaurantController::CheckAndHideAllTimersWhenUsingBoostNoBurnt() {
		for (const auto& [name, item] : hierachyItems_s) {
			item->CheckAndHideAllTimersWhenUsingBoostNoBurnt();
		}
	}

	void RestaurantController::ShowTimersOfFoodThatBurnsAgain() {
		if (HierachyItem::FoodCannotBurn()) {
			return;
		}
		for (const auto& [name, item] : hierachyItems_s) {
			item->ShowTimersOfFoodThatBurnsAgain();
		}
	}

	void RestaurantController::ResetAllItemsToCookedAnimation() {
		for (const auto& [name, item] : hierachyItems_s) {
			item->ResetAllPartsToCookedAnimation();
		}
	}

	void RestaurantController::UpdateTimescalesDurationsFrom_BoostTime(bool instant) {
		for (const auto& [name, item] : hierachyItems_s) {
			item->UpdateSpeeds(instant);
			if (instant) {
				item->ConvertToBoostTimeOrBackToNormal();
			}
		}
	}

	void RestaurantController::PerformBoostIcons(IMAGE_MEANING_TYPE type, bool active) {
		for (const auto& [name, item] : hierachyItems_s) {
			const auto& data = item->container_s->imageMeaningData;
			if (!data || data->meaning.type != type) {
				continue;
			}
			const std::string& reference = data->meaning.referenceItem;
			if (!active) {
				item->SetActiveAll(false);
			} else if (GameplayManager::IsEndless ? GetActiveCount(reference) > 0 : IsUnlockedItem(reference)) {
				item->ShowFirstParts(GetMaxNumberCanCreateNow(name, item->CurrentQuantity));
			}
		}
	}

	// --- nothing calls these yet ---

	void RestaurantController::UpdateTimeCombo() {
		UIManager::Instance()->UpdateBoostCombo(true);
	}
}
