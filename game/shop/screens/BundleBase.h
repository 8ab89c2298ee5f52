#pragma once

#include "game/shop/TableBundle.h"
#include "game/shop/screens/StoreItem.h"

class StoreController;

// The base of everything on the shop's tab of bundles.
class BundleBase : public StoreItem {
public:
	void Init(const BundleItemCfg& cfg, StoreController* store);
	virtual void UpdateUI() {}
	// The whole tab is shown: a place that led to the rest shows its own pack.
	virtual void SetActiveItemRoot() {}

protected:
	BundleItemCfg bundleItemCfg;
	GameRewards currentRewards; // what it shows and gives
	Ref<StoreController> storeController;

	COMPONENT(BundleBase, StoreItem)
};
