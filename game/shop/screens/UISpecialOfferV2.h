#pragma once

#include "game/shop/screens/OfferPopup.h"

// Offers gems to players who never bought anything.
class UISpecialOfferV2 : public OfferPopup {
	COMPONENT(UISpecialOfferV2, OfferPopup)
};
