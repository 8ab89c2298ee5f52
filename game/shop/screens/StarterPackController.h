#pragma once

#include "game/shop/STARTERPACK_TYPE.h"
#include "game/shop/StarterPackItemCfg.h"
#include "game/shop/screens/OfferPopup.h"

// Offers a restaurant's starter pack. StarterPackManager::GetPopupName tells the template.
class StarterPackController : public OfferPopup {
public:
	// Comes once it is open. Without a pack there is nothing in it.
	void Init(const std::optional<StarterPackItemCfg>& config, POPUP_SHOW_TYPE popupShowType, STARTERPACK_TYPE currentPack);

	COMPONENT(StarterPackController, OfferPopup)
};
