#pragma once

#include "game/shop/screens/OfferPopup.h"

// Offers the current restaurant's pack after lost levels: gems, and the booster that would have helped.
class StarterPackFailure : public OfferPopup {
public:
	static inline bool closeNotBuy = false; // the player left it: the map may ask to invite friends instead

	COMPONENT(StarterPackFailure, OfferPopup)
};
