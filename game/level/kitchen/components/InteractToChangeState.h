#pragma once

#include "engine/core/Component.h"
#include "game/level/kitchen/components/InteractToChangeStateData.h"

// Carries a kitchen item's touch rules in its template, for those who write a restaurant's files. The game reads the files.
class InteractToChangeState : public Component {
public:
	InteractToChangeStateData data;

	COMPONENT(InteractToChangeState, Component, data)
};
