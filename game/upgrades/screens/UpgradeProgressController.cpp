#include "game/upgrades/screens/UpgradeProgressController.h"

#include "engine/ui/Text.h"
#include "game/data/UpgradeCfg.h"

REGISTER(UpgradeProgressController)

void UpgradeProgressController::Init(const UpgradeData& currentData, const UpgradeData& upgradeData) {
	txtCurrent->SetText(GetValue(currentData));
	txtUpgrade->SetText(GetValue(upgradeData));
}

int UpgradeProgressController::GetValue(const UpgradeData& row) const {
	switch (upgradeProperty) {
		case UPGRADE_PROPERTY::COOK_TIME: return row.cookTime;
		case UPGRADE_PROPERTY::FOOD_PRICE: return row.foodPrice;
		case UPGRADE_PROPERTY::SLOT_COUNT: return row.capacity;
		case UPGRADE_PROPERTY::BURN_TIME: return 0;
	}
	return 0;
}
