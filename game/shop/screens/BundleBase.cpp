#include "game/shop/screens/BundleBase.h"

#include "game/shop/screens/StoreController.h"

REGISTER(BundleBase)

void BundleBase::Init(const BundleItemCfg& cfg, StoreController* store) {
	bundleItemCfg = cfg;
	storeController = store;
	if (!cfg.dataCfg.empty()) {
		currentRewards = cfg.dataCfg.front().rewards;
	}
}
