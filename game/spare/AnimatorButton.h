#pragma once

#include "engine/core/Component.h"

class Animator;

// Switches a button's animation on again whenever the button is shown.
class AnimatorButton : public Component {
protected:
	void OnEnable() override;

private:
	Ref<Animator> animComponent;

	COMPONENT(AnimatorButton, Component, animComponent)
};
