#pragma once

#include "engine/core/Action.h"

class Node;

// Short jumps that say: look here. Single rewards that fly stand in game/economy/EffectUtils.Rewards.h.
namespace EffectUtils {
	void ScaleSimple(Node* objScale, Action<> onComplete = {});
	// A quicker jump, after some seconds.
	void ScaleSimpleDelayTime(Node* objScale, float timeDelay);
}
