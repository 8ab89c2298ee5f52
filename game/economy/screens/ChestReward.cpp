#include "game/economy/screens/ChestReward.h"

#include "engine/core/Node.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "game/ui/effects/ChestAnimation.h"
#include "game/ui/popups/PopupManager.h"

REGISTER(ChestReward)

void ChestReward::StartOpenBox(const Routes& routes, Action<> newOnShowReward, float speedModifier, ChestType type) {
	onShowReward = std::move(newOnShowReward);
	node->SetActive(true);
	myAnim->SetShowRewardAction({this, &ChestReward::ShowReward});
	myAnim->SetSkin(type);
	myAnim->PlayIdle();
	Fly(routes, node->GetLocalScale().x, 0.6f, speedModifier, {this, [this] { myAnim->PlayOpen(); }});
}

void ChestReward::ShowReward() {
	if (effectExplosionTemplate) {
		Node* burst = effectExplosionTemplate->Clone(node->GetParent(), node->GetPosition() + Vector3(offsetSpawnEffectExplosion));
		burst->SetActive(true);
		int order = PopupManager::IncreasePopupOrder(1);
		for (Renderer* particles : burst->GetAllBelow<Renderer>()) {
			particles->SetSortingLayer(node->Get<Canvas>()->GetSortingLayer());
			particles->SetSortingOrder(order);
		}
	}
	onShowReward();
	Close();
}

void ChestReward::Close() {
	node->SetActive(false);
}

void ChestReward::SetupCanvas(const std::string& layerName) {
	auto* canvas = node->Get<Canvas>();
	canvas->SetSortingLayer(layerName);
	canvas->SetSortingOrder(PopupManager::IncreasePopupOrder(1));
}
