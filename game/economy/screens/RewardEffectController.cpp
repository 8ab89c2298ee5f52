#include "game/economy/screens/RewardEffectController.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/values/Bezier.h"
#include "game/data/GameRewardItem.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/ResourceManager.h"
#include "game/economy/EffectManager.Rewards.h"
#include "game/economy/TopbarMap.h"
#include "game/ui/effects/GetWorldPos.h"
#include "game/ui/popups/PopupManager.h"

#include <algorithm>
#include <cmath>

REGISTER(RewardEffectController)

void RewardEffectController::Create(const GameRewardItem& gameRewardItem, Action<> onEndAnimationCb, Vector3 startPos, Vector3 endPos, Vector2 p_deltaP1,
	float startScale, float endScale) {
	deltaP1 = p_deltaP1;
	scaleFrom = startScale;
	scaleTo = endScale;
	Create(gameRewardItem, std::move(onEndAnimationCb), startPos, endPos);
}

void RewardEffectController::Create(const GameRewardItem& gameRewardItem, Action<> onEndAnimationCb, Vector3 startPos, Vector3 endPos) {
	if (Node* effect = PopupManager::LoadInResources("Prefabs/UI/Common/reward_effect")) {
		effect->Get<RewardEffectController>()->Init(gameRewardItem, std::move(onEndAnimationCb), startPos, endPos);
	}
}

void RewardEffectController::Init(const GameRewardItem& gameRewardItem, Action<> onAnimationEndCb, Vector3 from, Vector3 end) {
	ResourceManager::LoadSpriteFromCommonAtlas(GameUtils::GetGameRewardItemSpriteName(gameRewardItem), {this, [this](Sprite* sprite) {
		imgIcon->SetSprite(sprite);
	}});
	txtRewards->SetText(gameRewardItem.GetQuantityText());
	txtRewards->node->SetActive(false);
	onAnimationEnd = std::move(onAnimationEndCb);
	SetupLayers();
	StartFly(from, end);
}

// The sparks above the popups, the picture above the sparks.
void RewardEffectController::SetupLayers() {
	int order = PopupManager::popupOrderInLayer + 1;
	auto put = [&order](auto* part) {
		part->SetSortingLayer(PopupManager::UI_LAYER);
		part->SetSortingOrder(order++);
	};
	put(node->Get<Canvas>());
	for (Renderer* particles : particleSystemRenderers) {
		put(particles);
	}
	put(imgIcon->node->Get<Canvas>());
}

void RewardEffectController::StartFly(Vector3 from, Vector3 end) {
	constexpr float LEAST = 10.8f; // so that also a level flight can bend
	float width = std::max(std::abs(end.x - from.x), LEAST);
	float height = std::max(std::abs(end.y - from.y), LEAST);
	Vector2 control(from.x + width * deltaP1.x, from.y + height * deltaP1.y);
	std::vector<Vector2> points;
	for (float ratio : {0.25f, 0.5f, 0.75f, 1.f}) {
		points.push_back(Bezier::Bezier2(Vector2(from), control, Vector2(end), ratio));
	}
	float scale = node->GetLocalScale().x;
	node->SetPosition(from);
	node->SetLocalScale(scale * scaleFrom);
	Tween::Scale(node, scale * scaleTo, 1);
	Tween::MoveThrough(node, points, 1).OnComplete(this, [this] {
		Tween::DelayedCall(0.2f, this, &RewardEffectController::Dispose);
		onAnimationEnd();
	});
}

void RewardEffectController::Dispose() {
	node->Destroy();
}

// --- nothing calls these yet ---

Vector3 RewardEffectController::GetTargetPos(REWARD_TYPE kind) {
	if (kind == REWARD_TYPE::COIN || kind == REWARD_TYPE::GEM) {
		return EffectManager::GetFlyEndPos(kind);
	}
	if (kind == REWARD_TYPE::HEART || kind == REWARD_TYPE::HEART_ONE) {
		TopbarMap* topbar = TopbarMap::Instance();
		return topbar ? topbar->imgHeart->GetPosition() : Vector3();
	}
	const GetWorldPos* shop = GetWorldPos::Find("map_shop");
	return shop ? shop->GetPos() : Vector3();
}
