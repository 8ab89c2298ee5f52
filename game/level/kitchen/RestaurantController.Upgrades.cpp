#include "game/level/kitchen/RestaurantController.h"

#include "engine/drawing/Sprite.h"
#include "game/level/hud/CachingFoodOrder.h"
#include "game/level/kitchen/GeneralResourcesManager.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"

namespace Gameplay {
	// Some items aren't in the kitchen on screens of a certain shape, but can be upgraded all the same.
	void RestaurantController::UpdateUpgrade(const std::string& itemName, bool isAtlas, bool hasUpgradeSkins) {
		if (HierachyItem* item = TryGetHierachyItem(itemName)) {
			item->UpgradeAll(isAtlas, hasUpgradeSkins);
		}
	}

	void RestaurantController::UpdateUpgrade(const std::string& itemName, Sprite* sprite) {
		if (!sprite) {
			return;
		}
		Ref<Object>& graphic = rawContainers_s.at(itemName)->object_s;
		auto* previous = dynamic_cast<Sprite*>(graphic.Get());
		graphic = sprite;
		if (HierachyItem* item = TryGetHierachyItem(itemName)) {
			item->UpgradeAll(sprite);
		}
		if (previous && previous != sprite && previous->texture) {
			previous->texture->Free();
		}
	}

	void RestaurantController::OnAfterUpgradeAll() {
		for (const auto& [name, item] : hierachyItems_s) {
			item->UpdatePositions();
			item->UpdateSpritesForCollection();
			item->UpdateRectsForCollection();
		}
		RestaurantUpgradeManager::Instance()->UpdateCoinOfServeItemList();
		GeneralResourcesManager::Instance()->UpdateTimersPosition();
		CachingFoodOrder::Instance()->ClearCacheFoodOrder(false);
	}

	std::string RestaurantController::GetQuantityUpgradeIndexFromItemName(const std::string& itemName) const {
		const auto& data = rawContainers_s.at(itemName)->creationConditionsData;
		return data ? data->quantityUpgradeIndexFromItemName : std::string();
	}
}
