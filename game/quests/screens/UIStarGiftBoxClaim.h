#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Shows a star on its way to the map's bar.
class UIStarGiftBoxClaim : public UIPopWindows {
public:
	void SetStartPos(Vector3 worldPos);

	COMPONENT(UIStarGiftBoxClaim, UIPopWindows)
};
