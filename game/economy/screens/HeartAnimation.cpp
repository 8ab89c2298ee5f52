#include "game/economy/screens/HeartAnimation.h"

REGISTER(HeartAnimation)

void HeartAnimation::PlayIdle() {
	if (!strIdle.empty()) {
		SetAnimation(strIdle, true);
	}
}

void HeartAnimation::PlayBroken() {
	if (!strBroken.empty()) {
		SetAnimation(strBroken, true);
	}
}
