#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

// Hides its object some seconds after it was shown.
class DeActiveByTime : public Component {
protected:
	void OnEnable() override;

private:
	float time = 0;
	Tween call;

	COMPONENT(DeActiveByTime, Component, time)
};
