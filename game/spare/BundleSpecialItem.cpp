#include "game/spare/BundleSpecialItem.h"

#include "game/shop/screens/IAPItem.h"
#include "game/shop/screens/StoreController.h"

REGISTER(BundleSpecialItem)

void BundleSpecialItem::UpdateUI() {
	const std::vector<IAPItemCfg>& packs = bundleItemCfg.dataCfg;
	for (size_t i = 0; i < iapItems.size(); i++) {
		iapItems[i]->node->SetActive(i < packs.size());
		if (i < packs.size()) {
			iapItems[i]->Init(&packs[i], storeController);
			iapItems[i]->UpdateUI();
		}
	}
}
