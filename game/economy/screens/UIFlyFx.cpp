#include "game/economy/screens/UIFlyFx.h"

#include "engine/core/Node.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Image.h"

REGISTER(UIFlyFx)

void UIFlyFx::SetSprite(Sprite* sprite) {
	imgIcon->SetSprite(sprite);
}

void UIFlyFx::Fly(Vector3 worldTargetPos, Node* targetObj, Action<> onFinish) {
	Tween::MoveArc(node, {worldTargetPos.x, worldTargetPos.y}, 864, 0.8f).SetEase(Ease::Linear)
		.OnComplete(this, [this, target = Ref<Node>(targetObj), onFinish] {
			imgIcon->node->SetActive(false);
			if (!target) {
				onFinish();
				return;
			}
			target->SetActive(true);
			// The call has no owner, so it also comes while the level is held: that may be waiting for it.
			Tween::DelayedCall(0.1f, onFinish);
			Sequence::Create().Append(Tween::Scale(target, {1.15f, 1.15f, 1}, 0.1f)).Append(Tween::Scale(target, {0.9f, 0.9f, 1}, 0.2f))
				.Append(Tween::Scale(target, {1, 1, 1}, 0.1f));
		});
}
