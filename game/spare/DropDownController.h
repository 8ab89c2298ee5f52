#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

// Lets its object drop in from above, a second after it is shown.
class DropDownController : public Component {
protected:
	void OnEnable() override;

private:
	void Drop();

	Tween waiting;

	COMPONENT(DropDownController, Component)
};
