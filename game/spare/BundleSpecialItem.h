#pragma once

#include "game/shop/screens/BundleBase.h"

class IAPItem;

// A row of the table as two packs of gems side by side, each with its own button.
class BundleSpecialItem : public BundleBase {
public:
	void UpdateUI() override;

private:
	std::vector<Ref<IAPItem>> iapItems;

	COMPONENT(BundleSpecialItem, BundleBase, iapItems)
};
