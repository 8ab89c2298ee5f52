#pragma once

#include "game/shop/screens/BundleBase.h"

class IAPItem;

// Two packs of gems, one above the other. The second place can show the way to more packs first.
class BundleSmallItem : public BundleBase {
public:
	enum class Second { Pack, More, OfferWall };
	// Either pack may be null: its place stays empty.
	void Init(const IAPItemCfg* first, const IAPItemCfg* second, StoreController* store, Second shown);

	void SetDelayShow() override {} // it is there at once
	void DelayHide() override;
	void SetActiveItemRoot() override;

protected:
	void OnEnable() override {}

private:
	std::vector<Ref<IAPItem>> iapItem;
	bool hasSecond = false;

	COMPONENT(BundleSmallItem, BundleBase, iapItem)
};
