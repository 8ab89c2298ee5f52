#include "game/spare/AnimationEventUtils.h"

#include "engine/core/Node.h"

REGISTER(AnimationEventUtils)

void AnimationEventUtils::ActiveSmoke() {
	smoke->SetActive(true);
}

void AnimationEventUtils::HideSmoke() {
	smoke->SetActive(false);
}
