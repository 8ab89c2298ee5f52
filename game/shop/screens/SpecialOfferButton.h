#pragma once

#include "game/shop/screens/OfferButton.h"

// The map's button for the special offer.
class SpecialOfferButton : public OfferButton {
public:
	void Refresh();

protected:
	void OnStart() override;
	void OnClickButton() override;

private:
	Ref<Text> txtSale;

	COMPONENT(SpecialOfferButton, OfferButton, txtSale)
};
