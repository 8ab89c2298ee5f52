/*
 * Switches its animator on each time the component is enabled.
 */
#include "game/ui/input/AnimatorButton.h"

#include "engine/motion/Animator.h"

REGISTER(AnimatorButton)

void AnimatorButton::OnEnable() {
	animComponent->SetEnabled(true);
}
