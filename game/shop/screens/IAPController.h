#pragma once

#include "game/data/StoreItemCfg.h"
#include "game/shop/screens/StoreTab.h"

// The shop's tab of gem packs.
class IAPController : public StoreTab {
public:
	void Init(StoreController* store);

	COMPONENT(IAPController, StoreTab)

	// --- nothing calls these yet ---
public:
	// The tab fades in.
	void PlayAnimShow();
	// For whoever arranges the shop: where its items stand.
	std::vector<StoreItemCfg> GetLayout() const;
};
