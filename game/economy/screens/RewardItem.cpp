#include "game/economy/screens/RewardItem.h"

#include "engine/core/Node.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/ResourceManager.h"
#include "game/economy/screens/EffectFlyReward.h"
#include "game/ui/effects/Route.h"
#include "game/ui/effects/RouteController.h"
#include "game/ui/effects/RouteFly.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(RewardItem)

using Nim::Tools::RouteFly;
using Nim::Tools::RouteSetup;

void RewardItem::OnCreate() {
	myRouteFly = node->Get<RouteFly>();
}

// --- what it shows ---

void RewardItem::Init(const GameRewardItem& newItem, bool isSetAlpha) {
	item = newItem;
	rewardType = item.type;
	SetImage(item, isSetAlpha);
	SetTextNumber(item);
}

void RewardItem::SetData(const GameRewardItem& newItem) {
	Init(newItem, true);
	Sequence::Create().Append(Tween::Scale(node, 1.1f, 0.2f)).Append(Tween::Scale(node, 0.95f, 0.15f)).Append(Tween::Scale(node, 1.05f, 0.15f))
		.Append(Tween::Scale(node, 1, 0.15f));
}

void RewardItem::SetDataItem(const GameRewardItem& newItem, Sprite* sprite, float scale) {
	SetDataItem(newItem, REWARD_TYPE::NONE, -1, newItem.GetQuantityText(), sprite, scale);
}

void RewardItem::SetDataItem(const GameRewardItem& newItem, REWARD_TYPE type, int newQuantity, const std::string& text, Sprite* sprite, float scale) {
	item = newItem;
	rewardType = type == REWARD_TYPE::NONE ? item.type : type;
	quantity = newQuantity < 0 ? item.quantity : newQuantity;
	if (scale != 0) {
		node->SetLocalScale({scale, scale, 1});
	}
	if (sprite) {
		SetImage(sprite, 0);
	} else {
		GameRewardItem shown = item;
		shown.type = rewardType;
		SetImage(shown, true);
	}
	SetTextNumber(text);
}

void RewardItem::SetImage(const GameRewardItem& shown, bool isSetAlpha) {
	ResourceManager::LoadSpriteFromCommonAtlas(GameUtils::GetGameRewardItemSpriteName(shown), {this, [this, isSetAlpha](Sprite* sprite) {
		SetImage(sprite, isSetAlpha ? 0 : 1);
	}});
}

void RewardItem::SetImage(Sprite* sprite, float alpha) {
	fade.Kill();
	if (imgIcon) {
		imgIcon->SetSprite(sprite);
		imgIcon->SetAlpha(alpha);
		fade = alpha == 0 ? Tween::Fade(imgIcon, 1, 1) : Tween();
	}
}

void RewardItem::SetTextNumber(const GameRewardItem& shown) {
	SetTextNumber(shown.GetQuantityText());
}

void RewardItem::SetTextNumber(const std::string& text) {
	if (txtRewards) {
		txtRewards->SetText(text);
	}
}

// --- its effects ---

void RewardItem::SetupLayer() {
	auto* canvas = UIUtils::GetOrCreateComponent<Canvas>(node);
	canvas->SetOverrideSorting(true);
	canvas->SetSortingLayer(PopupManager::UI_LAYER);
	canvas->SetSortingOrder(PopupManager::popupOrderInLayer + 3);
}

void RewardItem::SetActiveParticle(bool isActive) {
	if (flyAnimation) {
		flyAnimation->SetActive(isActive);
	}
}

// --- flying ---

// Without a RouteFly or a route it is there at once, since the callback must come.
void RewardItem::Fly(Routes routes, const RouteSetup& routeSetup, Action<> onCompleted, float speed, float delay) {
	Action<> arrive(this, [this, onCompleted] {
		node->SetActive(false);
		node->Destroy();
		onCompleted();
	});
	if (myRouteFly && !routes.empty()) {
		myRouteFly->StartFly(std::move(routes), routeSetup, speed, {}, arrive, true, delay);
	} else {
		arrive();
	}
}

void RewardItem::PlayFlyToItemReward(const RouteSetup& routeSetup, Action<> onCompleted) {
	node->SetActive(true);
	RouteController* controller = RouteController::Instance();
	Fly(controller ? Routes{controller->CreateRouteRewardItem()} : Routes(), routeSetup, std::move(onCompleted));
}

void RewardItem::PlayFlyToTopBar(const RouteSetup& routeSetup, Action<> onCompleted, bool isScale) {
	RouteController* controller = RouteController::Instance();
	PlayFlyToTopBar(controller ? Routes{controller->CreateRouteTopBar()} : Routes(), routeSetup, std::move(onCompleted), -1, isScale);
}

void RewardItem::PlayFlyToTopBar(const Routes& routes, const RouteSetup& routeSetup, Action<> onCompleted, float speed, bool isScale,
	EffectFlyReward* effectFly) {
	node->SetActive(true);
	StartRoutine(FlyToTopBar(routes, routeSetup, std::move(onCompleted), speed, isScale, effectFly ? effectFly : effectFlyReward.Get()));
}

Routine RewardItem::FlyToTopBar(Routes routes, RouteSetup routeSetup, Action<> onCompleted, float speed, bool isScale, Ref<EffectFlyReward> trail) {
	if (isScale) {
		Tween::Scale(node, scaleOrigin.value, scaleOrigin.duration).SetEase(scaleOrigin.easeType);
		co_await Seconds(scaleOrigin.duration);
	}
	co_await Seconds(delayFly);
	constexpr float START_DELAY = 0.2f;
	Fly(routes, routeSetup, std::move(onCompleted), speed, START_DELAY);
	if (trail && myRouteFly && !routes.empty()) {
		SendTrail(trail, routes, routeSetup, START_DELAY);
	}
}

// It flies beside the reward, just below it.
void RewardItem::SendTrail(EffectFlyReward* original, const Routes& routes, RouteSetup routeSetup, float delay) {
	Node* trail = original->node->Clone(node->GetParent(), node->GetPosition());
	trail->SetActive(true);
	routeSetup.typeTarget = REWARD_TYPE::NONE; // the counter jumps once
	auto* effect = trail->Get<EffectFlyReward>();
	effect->Init(routes, routeSetup, myRouteFly->GetSpeedModifier(), {}, delay);
	if (const Canvas* canvas = node->Get<Canvas>()) {
		effect->SetupLayer(canvas->GetSortingLayer(), true, canvas->GetSortingOrder() - 1);
	}
}
