#pragma once

#include "engine/core/Component.h"
#include "engine/values/Vector.h"
#include "game/data/GameRewardItem.h"

// Lets ten of a reward fly from its object, so that their way can be tuned. A button calls it.
class TestAddCoinEffect : public Component {
public:
	REWARD_TYPE rewardType = REWARD_TYPE::COIN;
	int RestID = 1;
	Vector2 deltaP; // how much the way bends
	Ref<Node> target; // nothing: the top bar's coins
	float scaleFrom = 0.2f;
	float scaleTo = 1.1f;

	void OnClickTestEffect();

	COMPONENT(TestAddCoinEffect, Component, rewardType, RestID, deltaP, target, scaleFrom, scaleTo)
	OPERATIONS(OnClickTestEffect)
};
