#include "game/map/screens/CollectKey.h"

#include "engine/core/Node.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/SkeletonView.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(CollectKey)

void CollectKey::OnStart() {
	iconKey->node->SetLocalScale(0);
	Tween::Scale(iconKey->node, 1, 0.3f).SetEase(Ease::OutBack);
}

void CollectKey::StartEffect(Node* endPoint, Action<> onFinish) {
	StartRoutine(Fly(endPoint, onFinish));
}

Routine CollectKey::Fly(Ref<Node> endPoint, Action<> onFinish) {
	AudioManager::PlaySound("Sound_Key_Fly");
	Signal hasJumped;
	Sequence::Create()
		.Append(Tween::Scale(iconKey->node, 1.2f, 0.08f))
		.Append(Tween::Scale(iconKey->node, 0.9f, 0.18f))
		.Append(Tween::Scale(iconKey->node, 1, 0.08f))
		.OnComplete(hasJumped);
	co_await hasJumped;
	co_await Seconds(0.1);

	Signal isThere;
	const Vector3 end = endPoint ? endPoint->GetPosition() : node->GetPosition();
	Tween::Move(node, end, 0.3f).SetEase(Ease::InOutQuart).OnComplete(isThere);
	co_await isThere;

	iconKey->GetState()->SetAnimation(0, "land", false);
	AudioManager::PlayMusicNormal(TypeAudio::Coin_Topbar);
	onFinish();
	co_await Seconds(0.5);
	node->Destroy();
}
