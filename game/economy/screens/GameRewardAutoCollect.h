#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

// A reward box that needs no tap: tells its maker that it is shown and over, and goes.
class GameRewardAutoCollect : public Component {
public:
	Action<> onShowCallBack;
	Action<> onHideCallBack;
	float timeFly = 1.2f;

	void CallEffectFly();

	COMPONENT(GameRewardAutoCollect, Component, timeFly)
};
