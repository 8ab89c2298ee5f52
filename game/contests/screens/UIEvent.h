#pragma once

#include "game/ui/popups/UIPopWindows.h"

// The weekly event's window: its three restaurants, and who is best there.
class UIEvent : public UIPopWindows {
public:
	// Asks for the scores anew, and shows them.
	void FetchDataRuntime();
	void FocusLastRestPlayed();

	COMPONENT(UIEvent, UIPopWindows)
};
