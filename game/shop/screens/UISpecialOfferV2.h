#pragma once

#include "game/shop/screens/OfferPopup.h"

// Offers gems to players who never bought anything.
class UISpecialOfferV2 : public OfferPopup {
protected:
	void OnStart() override;

private:
	void OnClickBtnBuy();

	GameRewards pack;
	Ref<Text> txtSale;
	Ref<Button> btnBuy;

	COMPONENT(UISpecialOfferV2, OfferPopup, txtSale, btnBuy)
};
