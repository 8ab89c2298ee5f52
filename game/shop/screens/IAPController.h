#pragma once

#include "game/data/StoreItemCfg.h"
#include "game/shop/screens/StoreTab.h"

// The shop's tab of gem packs.
class IAPController : public StoreTab {
public:
	void Init(StoreController* store);
	// They come out of the light.
	void PlayAnimShow();
	// Where its items stand, for who arranges them.
	std::vector<StoreItemCfg> GetLayout() const;

	COMPONENT(IAPController, StoreTab)
};
