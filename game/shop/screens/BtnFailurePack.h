#pragma once

#include "game/shop/screens/OfferButton.h"

// The map's button for the pack of a booster that is offered after lost levels.
class BtnFailurePack : public OfferButton {
public:
	void Refresh();

protected:
	void OnClickButton() override;

	COMPONENT(BtnFailurePack, OfferButton)
};
