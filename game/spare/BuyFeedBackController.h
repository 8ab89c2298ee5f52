#pragma once

#include "engine/core/Component.h"

// The place in offers for what other players chose. This game has nothing to tell there, so it hides.
class BuyFeedBackController : public Component {
public:
	void StartAnim(const std::string& offer) {}

protected:
	void OnStart() override;

	COMPONENT(BuyFeedBackController, Component)
};
