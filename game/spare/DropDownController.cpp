/*
 * Hides its node at scale 0 when enabled, and a second later lets it fall from height 100 to 10,
 * with a small overshoot.
 */
#include "game/spare/DropDownController.h"

#include "engine/core/Node.h"

REGISTER(DropDownController)

void DropDownController::OnEnable() {
	node->SetLocalScale(0);
	// Enabling again within the second starts the wait afresh instead of dropping twice.
	waiting.Kill();
	waiting = Tween::DelayedCall(1, this, &DropDownController::Drop);
}

void DropDownController::Drop() {
	node->SetLocalScale(1);
	node->SetLocalPosition({node->GetLocalPosition().x, 100, 0});
	Tween::MoveLocalY(node, 10, 0.5f).SetEase(Ease::OutBack);
}
