#include "game/shop/screens/IAPController.h"

#include "engine/ui/Canvas.h"
#include "game/data/GameConfigManager.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/shop/screens/IAPItem.h"
#include "game/shop/screens/StoreController.h"
#include "game/ui/popups/UIUtils.h"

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

// --- nothing calls these yet ---

void IAPController::PlayAnimShow() {
	auto* group = UIUtils::GetOrCreateComponent<CanvasGroup>(node);
	group->SetAlpha(0.6f);
	Tween::Fade(group, 1, 0.35f).SetRealTime();
}

std::vector<StoreItemCfg> IAPController::GetLayout() const {
	std::vector<StoreItemCfg> rows;
	for (const Ref<StoreItem>& item : listItem) {
		StoreItemCfg row = static_cast<const IAPItem*>(item.Get())->GetLayout();
		row.id = int(rows.size());
		rows.push_back(row);
	}
	return rows;
}
