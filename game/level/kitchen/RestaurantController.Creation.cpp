#include "game/level/kitchen/RestaurantController.h"

#include "game/foundation/ExceptionMan.h"
#include "game/level/LoadRestaurantManager.h"

#include <algorithm>

namespace Gameplay {
	HierachyItemPart* RestaurantController::CreateItem(const std::string& itemName, int quantity, const PlaySpine& play) {
		HierachyItem* item = TryGetHierachyItem(itemName);
		if (!item) {
			throw GlobalQuills::ExceptionMan::GetException("CreateItem() Not found item name: " + itemName);
		}
		int count = std::min(quantity, GetMaxNumberCanCreateNow(itemName, item->CurrentQuantity));
		return count < 1 ? nullptr : item->InverseActive(false, count, true, play);
	}

	int RestaurantController::GetMaxNumberCanCreateNow(const std::string& itemName, int currentQuantity) const {
		auto container = rawContainers_s.find(itemName);
		if (container == rawContainers_s.end()) {
			return 0;
		}
		return container->second->creationConditionsData ? currentQuantity - GetActiveCount(itemName) : GetTotalPositions(itemName);
	}

	void RestaurantController::OnCoupleActive(bool active, const std::string& itemName) {
		auto container = rawContainers_s.find(itemName);
		if (container == rawContainers_s.end() || !container->second->coupleData) {
			throw GlobalQuills::ExceptionMan::GetException_File(LoadRestaurantManager::ItemsFilepath, "OnCoupleActive", "Not found item", itemName);
		}
		const CoupleInfo& info = container->second->coupleData->info;
		if (HierachyItem* linkedItem = TryGetHierachyItem(info.linkedItemName)) {
			linkedItem->SetActive(active, info.indexOfLinkedItemName);
		}
	}
}
