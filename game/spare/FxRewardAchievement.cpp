/*
 * Lifts its node 100 units from wherever it lies during one second of real time, then destroys it.
 */
#include "game/spare/FxRewardAchievement.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"

REGISTER(FxRewardAchievement)

void FxRewardAchievement::OnPlayEffect() {
	constexpr float RISE = 100;
	Tween::MoveLocalY(node, node->GetLocalPosition().y + RISE, 1).SetRealTime().OnComplete({this, [this] { node->Destroy(); }});
}
