#pragma once

#include "game/shop/screens/OfferPopup.h"

// Offers the pack that comes back for players who come back.
class SpecialOfferController : public OfferPopup {
	COMPONENT(SpecialOfferController, OfferPopup)
};
