#pragma once

#include "game/shop/screens/StoreTab.h"

// The shop's first tab: bundles, and gem packs in pairs behind them. At first it shows only some of them.
class BundleController : public StoreTab {
public:
	void Init(StoreController* store, bool showAll);
	void OnShowMore();

private:
	void AddBundles(bool hasOfferWall);
	void AddGemPacks(bool hasOfferWall);

	// What it copies: a bundle, the way to the offer wall, and a pair of gem packs.
	Ref<Node> bundleNewItem;
	Ref<Node> bundleOfferWall;
	Ref<Node> bundleNewItem2;

	COMPONENT(BundleController, StoreTab, bundleNewItem, bundleOfferWall, bundleNewItem2)
};
