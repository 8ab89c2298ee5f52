#pragma once

#include "game/shop/screens/StoreTab.h"

// The shop's tab of gem packs.
class IAPController : public StoreTab {
public:
	void Init(StoreController* store);

	COMPONENT(IAPController, StoreTab)
};
