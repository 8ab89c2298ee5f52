#pragma once

#include "game/shop/screens/OfferButton.h"

// The map's button for the offer without advertisements. Its object is called btnNoAds: the map scrolls to that name.
class BtnNoAds : public OfferButton {
public:
	void Refresh();

protected:
	void OnClickButton() override;

	COMPONENT(BtnNoAds, OfferButton)
};
