#pragma once

#include "game/shop/screens/OfferPopup.h"

// Offers hearts and gems to players who never bought anything.
class UIFlavorPack : public OfferPopup {
	COMPONENT(UIFlavorPack, OfferPopup)
};
