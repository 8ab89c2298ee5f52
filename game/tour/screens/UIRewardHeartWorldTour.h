#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Shows the hearts for the world tour that a video has brought.
class UIRewardHeartWorldTour : public UIPopWindows {
protected:
	void UpdateUI() override;

private:
	Ref<Text> txtNumber;

	COMPONENT(UIRewardHeartWorldTour, UIPopWindows, txtNumber)
};
