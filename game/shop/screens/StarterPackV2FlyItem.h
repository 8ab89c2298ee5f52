#pragma once

#include "engine/core/Node.h"

// One card of UIStarterPackV2Collect.
class StarterPackV2FlyItem : public Component {
public:
	// Pops up, waits that long, and flies to the map's upgrade button.
	void Fly(float delay);

private:
	void FlyToButton();
	void Arrive();

	Ref<Node> objLight; // shines while it flies

	COMPONENT(StarterPackV2FlyItem, Component, objLight)
};
