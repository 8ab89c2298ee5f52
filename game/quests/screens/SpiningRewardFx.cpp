#include "game/quests/screens/SpiningRewardFx.h"

#include "engine/core/Node.h"
#include "engine/ui/Button.h"
#include "game/economy/screens/RewardItem.h"

REGISTER(SpiningRewardFx)

static Sequence Pop(Node* node) {
	return Sequence::Create().Append(Tween::Scale(node, 1.1f, 0.2f)).Append(Tween::Scale(node, 0.95f, 0.1f)).Append(Tween::Scale(node, 1.05f, 0.1f))
		.Append(Tween::Scale(node, 1, 0.1f));
}

static void Appear(Node* node) {
	node->SetActive(true);
	node->SetLocalScale(0.5f);
	Pop(node);
}

void SpiningRewardFx::Show(const GameRewardItem& reward, Action<> onCollect) {
	node->SetActive(true);
	objReward->Init(reward, false);
	objBtn->onClick.Clear();
	objBtn->onClick.Add(onCollect);
	PlayAnim();
}

void SpiningRewardFx::PlayAnim() {
	startPos = objReward->node->GetLocalPosition();
	for (Node* later : {objTitle.Get(), objBtn->node, objFlare.Get()}) {
		later->SetActive(false);
	}
	Appear(objReward->node);
	showing.Kill();
	showing = Sequence::Create().Wait(0.5f).Call(this, [this] {
		objFlare->SetActive(true);
		Appear(objTitle);
	}).Wait(0.5f).Call(this, [this] { Appear(objBtn->node); });
}

void SpiningRewardFx::PlayClaimFx(Action<> onClaimFinish) {
	constexpr float UP = 100;
	objBtn->onClick.Clear();
	objBtn->node->SetActive(false);
	objTitle->SetActive(false);
	Node* prize = objReward->node;
	Sequence::Create().Append(Tween::MoveLocalY(prize, startPos.y + UP, 1)).Join(Tween::Scale(prize, 0, 0.3f).SetDelay(0.7f).SetEase(Ease::InBack))
		.OnComplete(this, [this, onClaimFinish] {
			node->SetActive(false);
			objReward->node->SetLocalPosition(startPos);
			objReward->node->SetLocalScale(1);
			onClaimFinish();
		});
}
