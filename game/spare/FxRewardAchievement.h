#pragma once

#include "engine/core/Component.h"

// A reward's label that rises and is gone. Its template or its animation starts it.
class FxRewardAchievement : public Component {
public:
	void OnPlayEffect();

	COMPONENT(FxRewardAchievement, Component)
	OPERATIONS(OnPlayEffect)
};
