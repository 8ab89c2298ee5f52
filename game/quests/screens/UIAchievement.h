#pragma once

#include "game/ui/popups/UIPopWindows.h"

// All achievements in a list.
class UIAchievement : public UIPopWindows {
public:
	void OnShow() override;
	void OnClickBtnClose() override;
	void OnClickBtnOutSide() override;

	COMPONENT(UIAchievement, UIPopWindows)
};
