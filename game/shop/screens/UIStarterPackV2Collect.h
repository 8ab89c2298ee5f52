#pragma once

#include "game/ui/popups/UIPopWindows.h"

#include <vector>

class StarterPackV2FlyItem;

// The new things of the kitchen fly to the map's upgrade button, one after the other. It closes by itself, so no more than seven
// cards are on time. The map stays in sight.
class UIStarterPackV2Collect : public UIPopWindows {
public:
	void OnShow() override;

protected:
	void OnShowAnimation() override {}

private:
	std::vector<Ref<StarterPackV2FlyItem>> listCard;
	float timeDelayFly = 1.5f;

	COMPONENT(UIStarterPackV2Collect, UIPopWindows, listCard, timeDelayFly)
};
