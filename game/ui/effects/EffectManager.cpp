#include "game/ui/effects/EffectManager.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"

void EffectManager::FollowArc(Node* mover, Vector2 start, Vector2 end, float radius, float duration, Action<> onFinished) {
	if (mover) {
		mover->SetPosition(start);
		Tween::MoveArc(mover, end, radius, duration).SetEase(Ease::Linear).OnComplete(std::move(onFinished));
	}
}
