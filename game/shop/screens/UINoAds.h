#pragma once

#include "game/shop/screens/OfferPopup.h"

// The offer to play without advertisements.
class UINoAds : public OfferPopup {
public:
	static inline bool isShowInNewRest = false; // it comes because of a new restaurant: its time starts over

	// There are advertisements, and the player has seen one.
	static bool CanShowUINoAds();
	// Comes once it is open.
	void Init(POPUP_SHOW_TYPE type);

	COMPONENT(UINoAds, OfferPopup)
};
