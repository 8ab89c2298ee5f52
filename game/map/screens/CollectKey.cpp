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
	Node* key = iconKey->node;
	AudioManager::PlaySound("Sound_Key_Fly");
	Action<> fly(this, [this, end = Ref<Node>(endPoint), onFinish] { Fly(end, onFinish); });
	Sequence::Create()
		.Append(Tween::Scale(key, 1.2f, 0.08f))
		.Append(Tween::Scale(key, 0.9f, 0.18f))
		.Append(Tween::Scale(key, 1, 0.08f))
		.OnComplete(this, [fly] { Tween::DelayedCall(0.1f, fly); });
}

void CollectKey::Fly(Node* endPoint, const Action<>& onFinish) {
	Vector3 end = endPoint ? endPoint->GetPosition() : node->GetPosition();
	Tween::Move(node, end, 0.3f).SetEase(Ease::InOutQuart).OnComplete(this, [this, onFinish] { Arrive(onFinish); });
}

void CollectKey::Arrive(const Action<>& onFinish) {
	iconKey->GetState()->SetAnimation(0, "land", false);
	AudioManager::PlayMusicNormal(TypeAudio::Coin_Topbar);
	Tween::DelayedCall(0.5f, this, [this] { node->Destroy(); });
	onFinish();
}
