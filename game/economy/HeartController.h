#pragma once

#include "engine/core/Action.h"

// Hearts are the player's lives: a lost level takes one, and they come back with time.
class HeartController {
public:
	// Unless hearts are unlimited at the moment.
	static void SubHeart();
	// Calls one of the two: whether the player may start a level.
	static void IsHasHeartOrInfinityHeart(Action<> ifTrue, Action<> ifFalse = {});
};
