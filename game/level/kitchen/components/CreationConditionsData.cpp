#include "game/level/kitchen/components/CreationConditionsData.h"

#include "game/data/APILevelSupport.h"
#include "game/data/UpgradeCfg.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/TovixUtilities.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"

using Gameplay::GameplayManager;
using Gameplay::RestaurantController;

int CreationConditionsData::GetCurrentQuantity(const std::string& itemName) const {
	const std::vector<UpgradeData>* rows = Gameplay::APIManager::Instance()->GetUpgradeDatas();
	if (!rows) {
		throw Error("Upgrade data[] is null.");
	}
	const RestaurantController* kitchen = RestaurantController::Instance();
	const std::string& reference = quantityUpgradeIndexFromItemName;
	if (disableAllIfThatReferenceItemIsNotUnlockedYet && !reference.empty() && !kitchen->IsUnlocked(reference, rows)) {
		return 0;
	}
	std::string upgradeName = Gameplay::ConfigsManager::Instance()->GetUpgradeNameFromItemName(reference.empty() ? itemName : reference);
	int upgradeIndex = Gameplay::RestaurantUpgradeManager::Instance()->GetUpgradeIndex(upgradeName);
	const UpgradeData* row = Gameplay::TovixUtilities::GetUpgradeData(*rows, upgradeName, upgradeIndex);
	if (!row) {
		return 1;
	}
	if (!inverse) {
		return row->capacity;
	}
	bool isTooEarly = GameplayManager::CurrentLevel < row->unlockAt;
	bool isLocked = isTooEarly && (GameplayManager::IsEndless ? !forceUnlockedItemWhenInEndlessMode : !APILevelSupport::IsLevelReplay());
	int total = kitchen->GetTotalPositions(itemName);
	return isLocked ? total : total - row->capacity;
}
