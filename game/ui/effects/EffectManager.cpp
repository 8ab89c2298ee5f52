#include "game/ui/effects/EffectManager.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"

#include <cmath>

void EffectManager::FollowArc(Node* mover, Vector2 start, Vector2 end, float radius, float duration, Action<> onFinished) {
	if (mover) {
		mover->SetPosition(start);
		Tween::MoveArc(mover, end, radius, duration).SetEase(Ease::Linear).OnComplete(std::move(onFinished));
	}
}

// --- nothing calls these yet ---

void EffectManager::Fly(Node* mover, Vector3 start, Vector3 end, float Speed, float doCong, Action<> action, bool hidesAtEnd) {
	if (!mover) {
		return;
	}
	mover->SetPosition(Vector2(start));
	float width = std::abs(end.x - start.x);
	Vector2 way = Vector2(end) - start;
	Vector2 top(0, doCong * 4 / 3); // bends both ends of the curve, so that its middle is doCong high
	Action<> arrive(mover, [=] {
		action();
		if (hidesAtEnd) {
			mover->SetActive(false);
		}
	});
	// Straight up, there is no way from side to side, and the flight takes no time.
	Tween::MoveCurve(mover, Vector2(start) + way / 3 + top, Vector2(start) + way * (2 / 3.f) + top, end, width > 0 ? width / Speed : 0)
		.SetEase(Ease::Linear).OnComplete(arrive);
}
