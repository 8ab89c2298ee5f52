#pragma once

#include "engine/core/Component.h"

// The first object of the first scene: the measuring of the start begins with it.
class TimeMeasureFirstAwake : public Component {
	COMPONENT(TimeMeasureFirstAwake, Component)
protected:
	void OnCreate() override;
};
