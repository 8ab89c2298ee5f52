#pragma once

#include "engine/core/Component.h"

class Node;

// Shows and hides smoke at the moments that an animation's file names.
class AnimationEventUtils : public Component {
public:
	void ActiveSmoke();
	void HideSmoke();

private:
	Ref<Node> smoke;

	COMPONENT(AnimationEventUtils, Component, smoke)
	OPERATIONS(ActiveSmoke, HideSmoke)
};
