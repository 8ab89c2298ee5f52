#pragma once

#include "engine/core/Component.h"

// The place in offers for what other players bought. There is nothing to tell, so it hides.
class BuyFeedBackController : public Component {
public:
	void StartAnim(const std::string& offer) {}

	COMPONENT(BuyFeedBackController, Component)
};
