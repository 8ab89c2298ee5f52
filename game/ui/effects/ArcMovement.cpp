/*
 * Moves an object along a parabola from start to target and turns it in its direction of travel.
 * The step of a frame is measured on x alone; y follows from the share of the width covered.
 */
#include "game/ui/effects/ArcMovement.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"

#include <numbers>

REGISTER(ArcMovement)

void ArcMovement::Init(Vector3 start, Vector3 target, Action<> callBack) {
	onFinishCallBack = std::move(callBack);
	node->SetPosition(start);
	startPos = start;
	targetPos = target;
}

float ArcMovement::LookAt2D(Vector2 forward) {
	return std::atan2(forward.y, forward.x) * 180 / std::numbers::pi_v<float>;
}

void ArcMovement::OnUpdate() {
	Vector3 before = node->GetPosition();
	float step = speed * Time::delta;
	float x = before.x + std::clamp(targetPos.x - before.x, -step, step);
	float width = targetPos.x - startPos.x;
	float ratio = width != 0 ? (x - startPos.x) / width : 1;
	// The added term is 0 at both ends and greatest halfway: a ratio of 0.5 gives arcHeight * 4 *
	// 0.5 * 0.5 = arcHeight.
	float y = Lerp(startPos.y, targetPos.y, ratio) + arcHeight * 4 * ratio * (1 - ratio);
	Vector3 place(x, y, before.z);
	if (place != before) {
		node->SetRotation(LookAt2D(place - before));
	}
	node->SetPosition(place);
	if (place == targetPos) {
		Arrived();
	}
}
