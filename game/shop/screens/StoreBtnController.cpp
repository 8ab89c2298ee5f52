#include "game/shop/screens/StoreBtnController.h"

#include "engine/core/Node.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/shop/BoosterSalesManager.h"

REGISTER(StoreBtnController)

void StoreBtnController::Refresh() {
	node->SetActive(GameUtils::IsFeatureUnlocked(GameConfigManager::GetGlobal().unlockShop));
	bool isSale = BoosterSalesManager::IsAvailable();
	redDot->SetActive(isSale);
	note->SetActive(isSale);
}
