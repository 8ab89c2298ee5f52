#pragma once

#include "game/shop/screens/OfferButton.h"

// The map's button for the current restaurant's starter pack.
class StarterPackBtn : public OfferButton {
public:
	void Refresh();

protected:
	void OnClickButton() override;

	COMPONENT(StarterPackBtn, OfferButton)
};
