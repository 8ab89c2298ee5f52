#include "engine/core/Node.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Graphic.h"
#include "game/economy/screens/GameRewardController.h"
#include "game/economy/screens/RewardItem.h"

void RewardItem::LoadIcon(const GameRewardItem& shown) {
	SetImage(shown, false);
}

void RewardItem::SetLayer() {
	for (size_t i = 0; i < particleSystemRender.size(); i++) {
		particleSystemRender[i]->SetSortingOrder(particleSystemRender[i]->GetSortingOrder() + int(i));
	}
}

void RewardItem::SetActiveLightRotation() {
	if (lightRotationParticle) {
		lightRotationParticle->SetActive(true);
	}
}

void RewardItem::PlayHideAnim() {
	Tween::Scale(node, 0, 1);
}

void RewardItem::PlayFlyToTopBarNormal(Vector3 endPos, float timeDuration, Action<> onHideCallBack, float delay, bool playRotate) {
	Sequence::Create().Append(Tween::Scale(node, 1.2f, 0.1f)).Append(Tween::Scale(node, 0.9f, 0.1f)).Append(Tween::Scale(node, 1, 0.1f)).Wait(delay)
		.Append(Tween::Move(node, endPos, timeDuration).SetEase(Ease::Linear)).OnComplete(this, [this, onHideCallBack, playRotate] {
			if (playRotate) {
				SetActiveLightRotation();
			}
			onHideCallBack();
		});
}

void RewardItem::PlayFlyAnimation(Vector3 targetPos, float delay, float duration, Action<> onComplete, GameRewardController* controller, bool playBoxAnim) {
	Action<> fly(this, [this, targetPos, duration, onComplete] { Tween::Move(node, targetPos, duration).OnComplete(onComplete); });
	Tween::DelayedCall(delay, {this, [fly, box = Ref<GameRewardController>(playBoxAnim ? controller : nullptr)] {
		if (box) {
			box->ShowItemReward(fly, {});
		} else {
			fly();
		}
	}});
}
