#pragma once

#include "engine/core/Component.h"

// The dust under a box that lands, for the animation beside it to call.
class GiftBoxJump : public Component {
public:
	void ActiveSmoke() { SetSmoke(true); }
	void HideSmoke() { SetSmoke(false); }

private:
	void SetSmoke(bool isActive);

	Ref<Node> smoke;

	COMPONENT(GiftBoxJump, Component, smoke)
	OPERATIONS(ActiveSmoke, HideSmoke)
};
