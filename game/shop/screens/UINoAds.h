#pragma once

#include "game/ui/popups/UIPopWindows.h"

// The offer to play without advertisements.
class UINoAds : public UIPopWindows {
public:
	static inline bool isShowInNewRest = false; // it comes because of a new restaurant

	COMPONENT(UINoAds, UIPopWindows)
};
