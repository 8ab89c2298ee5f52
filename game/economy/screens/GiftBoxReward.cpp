#include "game/economy/screens/GiftBoxReward.h"

#include "engine/core/Node.h"
#include "game/economy/screens/GiftBoxRewardAnimation.h"
#include "game/ui/effects/RouteFly.h"

REGISTER(GiftBoxReward)

void GiftBoxReward::StartOpenBox(const Routes& routes, Action<> onShowReward, Action<> onCompleted, float speedModifier, GiftBoxType type) {
	giftBoxType = type;
	node->SetActive(true);
	objStarEffect->SetActive(false);
	giftBoxAnimation->SetShowRewardAction(std::move(onShowReward));
	giftBoxAnimation->SetEndOpenEvent(std::move(onCompleted));
	giftBoxAnimation->PlayIdleAnim(type);
	Fly(routes, scaleTarget, scaleTargetDuration, speedModifier, {this, [this] {
		objStarEffect->SetActive(true);
		giftBoxAnimation->PlayOpenAnim(giftBoxType);
	}});
}

void GiftBoxReward::Close() {
	giftBoxAnimation->PlayHideAnim(giftBoxType);
}

// --- nothing calls these yet ---

void GiftBoxReward::ReplayScale() {
	node->Get<Nim::Tools::RouteFly>()->ReplayScale();
}
