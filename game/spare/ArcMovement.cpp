#include "game/spare/ArcMovement.h"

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
	float left = targetPos.x - before.x;
	float x = std::abs(left) <= step ? targetPos.x : before.x + std::copysign(step, left);
	float width = targetPos.x - startPos.x;
	float ratio = width != 0 ? (x - startPos.x) / width : 1;
	float y = Lerp(startPos.y, targetPos.y, ratio) + arcHeight * 4 * ratio * (1 - ratio);
	bool isThere = x == targetPos.x;
	Vector3 place = isThere ? targetPos : Vector3(x, y, before.z); // sums of floats would miss it
	if (place != before) {
		node->SetRotation(LookAt2D(place - before));
	}
	node->SetPosition(place);
	if (isThere) {
		Arrived();
	}
}
