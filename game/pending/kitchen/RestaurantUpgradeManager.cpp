/*
 * Keeps every upgrade at index 0 and performs no upgrades. The coin data of dishes can still be
 * read and changed through CoinOfServeItem, while the served list stays empty.
 */
#include "game/kitchen/RestaurantUpgradeManager.h"

namespace Gameplay {
	REGISTER(RestaurantUpgradeManager)

	void RestaurantUpgradeManager::UpdateCoinOfServeItemList() {}
	void RestaurantUpgradeManager::OnSetupLevel() {}
	void RestaurantUpgradeManager::UpgradeItem(int, const std::string&) {}
	void RestaurantUpgradeManager::CheckAndUpgrade(int) {}
	void RestaurantUpgradeManager::CheckAndUpgradeBeforeLoadingRest(int) {}
	void RestaurantUpgradeManager::Dispose(int) {}

	int RestaurantUpgradeManager::GetUpgradeIndex(const std::string&) const {
		return 0;
	}

	int RestaurantUpgradeManager::GetUpgradeIndexFromItemName(const std::string&) const {
		return 0;
	}

	RestaurantUpgradeManager::ServeItemInfo& RestaurantUpgradeManager::CoinOfServeItem(const std::string& dish) {
		// Indexing creates a default entry for a new dish, so the reference can be written to, but
		// a mere read adds an entry too.
		return stuffs[current].coinOfServeItems[dish];
	}

	const std::map<std::string, RestaurantUpgradeManager::ServeItemInfo>& RestaurantUpgradeManager::GetCurrentServedInfos() const {
		// Static because the method returns a reference, and an ordinary local map would be
		// destroyed on return.
		static const std::map<std::string, ServeItemInfo> none;
		return none;
	}

	int RestaurantUpgradeManager::CountServedDishes() const {
		return 0;
	}
}
