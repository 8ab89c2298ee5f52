#include "game/ui/effects/EffectManager.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"

void EffectManager::FollowArc(Node* mover, Vector2 start, Vector2 end, float radius, float duration, Action<> onFinished) {
	if (mover) {
		mover->SetPosition(start);
		Tween::MoveArc(mover, end, radius, duration).SetEase(Ease::Linear).OnComplete(std::move(onFinished));
	}
}

void EffectManager::Fly(Node* mover, Vector3 start, Vector3 end, float Speed, float doCong, Action<> action, bool hidesAtEnd) {
	if (!mover) {
		return;
	}
	mover->SetPosition(start);
	float width = std::abs(end.x - start.x);
	Action<float> place(mover, [=](float ratio) {
		Vector2 point = Lerp<Vector2>(start, end, ratio);
		mover->SetPosition(Vector2(point.x, point.y + doCong * 4 * ratio * (1 - ratio)));
	});
	Action<> arrive(mover, [=] {
		mover->SetPosition(Vector2(end));
		action();
		if (hidesAtEnd) {
			mover->SetActive(false);
		}
	});
	// Straight up there is no way from side to side: it is there at once.
	Tween::Value(0, 1, width > 0 ? width / Speed : 0, place).SetEase(Ease::Linear).OnComplete(arrive);
}
