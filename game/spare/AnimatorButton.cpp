#include "game/spare/AnimatorButton.h"

#include "engine/motion/Animator.h"

REGISTER(AnimatorButton)

void AnimatorButton::OnEnable() {
	animComponent->SetEnabled(true);
}
