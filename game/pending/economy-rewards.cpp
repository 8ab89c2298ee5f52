/*
 * Finishes reward effects at once instead of animating them. The fly methods run their completion
 * callback before they return, so flows that wait for it go on, and some of them then destroy the
 * node. Saving happens in OneItemReward::SetupToFly alone; the RewardItem setters draw and keep
 * nothing.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/economy/GameUtils.Rewards.h"
#include "game/economy/screens/EffectFlyReward.h"
#include "game/economy/screens/OneItemReward.h"
#include "game/economy/screens/RewardItem.h"
#include "game/ui/effects/RouteFly.h"

REGISTER(EffectFlyReward)
REGISTER(OneItemReward)
REGISTER(RewardItem)

using Nim::Tools::Route;
using Nim::Tools::RouteSetup;

void EffectFlyReward::Init(const std::vector<Ref<Route>>&, const RouteSetup&, float, Action<> onCompleted, float) {
	onCompleted();
}

void EffectFlyReward::SetupLayer(const std::string&, bool, int) {}
void EffectFlyReward::OnDestroyThis() {}

void OneItemReward::SetupToFly(const GameRewardItem& rewardItem, Node*, float, Action<> onShow, Action<> onHide, bool isAddReward, bool, bool) {
	// The order matters: onHide finds the reward already saved, and both callbacks run before the
	// node is destroyed.
	onShow();
	if (isAddReward) {
		GameUtils::SaveGameRewardItem(rewardItem);
	}
	onHide();
	node->Destroy();
}

void OneItemReward::FlyGameWin(Action<> onComplete) {
	// This hides the node where FlyAchievement destroys it, so the item can still be used after
	// onComplete.
	node->SetActive(false);
	onComplete();
}

void OneItemReward::FlyAchievement(Action<> onFinish) {
	onFinish();
	node->Destroy();
}

void RewardItem::Init(const GameRewardItem&, bool) {}
void RewardItem::SetData(const GameRewardItem&) {}
void RewardItem::SetDataItem(const GameRewardItem&, Sprite*, float) {}
void RewardItem::SetDataItem(const GameRewardItem&, REWARD_TYPE, int, const std::string&, Sprite*, float) {}
void RewardItem::SetImage(const GameRewardItem&, bool) {}
void RewardItem::SetImage(Sprite*, float) {}
void RewardItem::LoadIcon(const GameRewardItem&) {}
void RewardItem::SetTextNumber(const GameRewardItem&) {}
void RewardItem::SetTextNumber(const std::string&) {}
void RewardItem::SetupLayer() {}
void RewardItem::SetLayer() {}
void RewardItem::SetActiveParticle(bool) {}
void RewardItem::SetActiveLightRotation() {}
void RewardItem::PlayHideAnim() {}

void RewardItem::PlayFlyToTopBar(const std::vector<Ref<Route>>&, const RouteSetup&, Action<> onCompleted, float, bool, EffectFlyReward*) {
	// The callback comes before Destroy so that it can still reach this item. After the call the
	// caller must treat the item as gone.
	onCompleted();
	node->Destroy();
}

void RewardItem::PlayFlyToTopBar(const RouteSetup& routeSetup, Action<> onCompleted, bool) {
	// The empty list is the routes argument, which picks the longer overload; its remaining
	// parameters take their defaults.
	PlayFlyToTopBar({}, routeSetup, onCompleted);
}

void RewardItem::PlayFlyToItemReward(const RouteSetup& routeSetup, Action<> onCompleted) {
	PlayFlyToTopBar({}, routeSetup, onCompleted);
}

void RewardItem::PlayFlyToTopBarNormal(Vector3, float, Action<> onHideCallBack, float, bool) {
	// Unlike PlayFlyToTopBar, this leaves the node alone, so removing the item is up to the caller
	// or the callback.
	onHideCallBack();
}
