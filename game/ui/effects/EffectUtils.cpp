/*
 * Makes an object jump in size: up to 1.2, down to 0.9 and back to 1. A null object is skipped.
 */
#include "game/ui/effects/EffectUtils.h"

#include "engine/core/Node.h"
#include "engine/motion/Sequence.h"

// The time counts for each of the first two steps, so 0.2 gives 0.2 + 0.2 + 0.1 = 0.5 seconds in
// all.
static void Pop(Node* node, float seconds, Action<> onComplete) {
	Sequence::Create()
		.Append(Tween::Scale(node, {1.2f, 1.2f, 1}, seconds))
		.Append(Tween::Scale(node, {0.9f, 0.9f, 1}, seconds))
		.Append(Tween::Scale(node, {1, 1, 1}, 0.1f))
		.OnComplete(std::move(onComplete));
}

void EffectUtils::ScaleSimple(Node* objScale, Action<> onComplete) {
	if (objScale) {
		Pop(objScale, 0.2f, std::move(onComplete));
	}
}

void EffectUtils::ScaleSimpleDelayTime(Node* objScale, float timeDelay) {
	if (objScale) {
		Tween::DelayedCall(timeDelay, Action<>(objScale, [objScale] { Pop(objScale, 0.15f, {}); }));
	}
}
