#pragma once

#include "engine/core/Action.h"

// A gift for those who come back after many days.
class WelcomeBackManager {
public:
	// A step of the map's chain of popups: gives the gift when it is due, and goes on once it was taken.
	static Action<> CanAutoPopup(Action<> nextStep);
};
