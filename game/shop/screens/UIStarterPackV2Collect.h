#pragma once

#include "game/ui/popups/UIPopWindows.h"

#include <vector>

class StarterPackV2FlyItem;

// Cards with the kitchen's new things fly to the map's upgrade button, one after the other. The popup doesn't darken the map. It
// closes after four seconds, which is enough for seven cards.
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
