#pragma once

#include "game/shop/screens/IAPItem.h"

class IAPSmallController;

// A pack in the small offer for missing gems, or the way to all others.
class IAPSmallItem : public IAPItem {
public:
	// With its bonus the pack gives more than the card says.
	void Show(IAPSmallController* popup, const IAPItemCfg* pack, bool hasBonus);

	void OnClickBtnMore() override;
	void OnClickBuyBtn() override;

private:
	Ref<IAPSmallController> controller;

	COMPONENT(IAPSmallItem, IAPItem)
};
