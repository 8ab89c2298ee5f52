#pragma once

#include "engine/core/Action.h"

// Hearts are the player's lives: a lost level takes one, and they come back with time.
class HeartController {
public:
	// Unless hearts are unlimited at the moment.
	static void SubHeart();
	// Never more than 5.
	static void AddHeart(int numheart = 1);
	static void SetNumHeart(int numHeart);
	// Unlimited hearts: more seconds of them, or exactly so many from now on.
	static void AddTimeSecondsInfinity(int secondsTime);
	static void SetTimeInfinity(int numSecond);
	// Calls one of the two: whether the player may start a level.
	static void IsHasHeartOrInfinityHeart(Action<> ifTrue, Action<> ifFalse = {});
};
