#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Asks why the player chose a pack. UIUtils::AskBuyer opens it.
class UIBuyFeedBack : public UIPopWindows {
public:
	// The settings want it after every pack.
	static bool NeedOpenBuyFeedBack();

	COMPONENT(UIBuyFeedBack, UIPopWindows)
};
