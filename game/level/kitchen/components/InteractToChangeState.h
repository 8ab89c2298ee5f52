#pragma once

#include "engine/core/Component.h"
#include "game/level/kitchen/components/InteractToChangeStateData.h"

// Carries a kitchen item's touch rules in its template.
class InteractToChangeState : public Component {
public:
	InteractToChangeStateData data;

	COMPONENT(InteractToChangeState, Component, data)
};
