#include "game/shop/screens/IAPController.h"

#include "game/data/GameConfigManager.h"
#include "game/shop/UIUtils.Packs.h"
#include "game/shop/screens/IAPItem.h"
#include "game/shop/screens/StoreController.h"

REGISTER(IAPController)

void IAPController::Init(StoreController* store) {
	storeController = store;
	if (auto table = GameConfigManager::Get<TableIAP>()) {
		for (const IAPItemCfg& row : table->datas) {
			if (UIUtils::HasContent(row.rewards.config)) {
				auto* item = Add<IAPItem>(store->iapItem, int(listItem.size()));
				item->Init(&row, store);
				item->UpdateUI();
				item->SetDelayShow();
			}
		}
	}
	ResetScroll();
	IsInit = true;
}
