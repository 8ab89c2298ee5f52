#pragma once

#include "game/shop/screens/OfferButton.h"

// The map's button for the flavour pack.
class UIFlavorButton : public OfferButton {
public:
	void Refresh();

protected:
	void OnClickButton() override;

	COMPONENT(UIFlavorButton, OfferButton)
};
