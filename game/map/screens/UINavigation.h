#pragma once

#include "game/ui/popups/UIPopWindows.h"

// All restaurants on cards: where the player can go, what opens next, what is being downloaded.
class UINavigation : public UIPopWindows {
public:
	// Null while it is closed.
	static UINavigation* Instance();

	COMPONENT(UINavigation, UIPopWindows)
};
