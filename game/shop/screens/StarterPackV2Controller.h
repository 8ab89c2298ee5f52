#pragma once

#include "game/shop/TableStarterPackV2.h"
#include "game/shop/screens/OfferPopup.h"

// Offers the pack for players in their first restaurant.
class StarterPackV2Controller : public OfferPopup {
public:
	// Comes once it is open.
	void Init(const StarterPackV2Data& data, POPUP_SHOW_TYPE popupShowType);

	COMPONENT(StarterPackV2Controller, OfferPopup)
};
