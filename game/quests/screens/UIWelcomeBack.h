#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Greets players who come back after many days. Their gift comes in a box of its own: see WelcomeBackManager.
class UIWelcomeBack : public UIPopWindows {
	COMPONENT(UIWelcomeBack, UIPopWindows)
};
