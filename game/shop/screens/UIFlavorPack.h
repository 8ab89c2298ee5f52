#pragma once

#include "game/shop/screens/OfferPopup.h"

// Offers hearts and gems to players who never bought anything.
class UIFlavorPack : public OfferPopup {
protected:
	void OnStart() override;

private:
	void OnClickBtnBuy();

	GameRewards pack;
	Ref<Text> txtSale;
	Ref<Button> btnBuy;

	COMPONENT(UIFlavorPack, OfferPopup, txtSale, btnBuy)
};
