#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Tells that a daily quest is done, for a moment.
class DailyQuestAlert : public UIPopWindows {
public:
	using UIPopWindows::Init;
	void Init(const std::string& text, int id);

	COMPONENT(DailyQuestAlert, UIPopWindows)
};
