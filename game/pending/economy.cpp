/*
 * Grants rewards and answers for the top bar and hearts without showing any screen. OnStartEffect
 * saves the rewards, runs the init and claim callbacks and destroys the node; the chest and
 * inactive variants go through it. Heart changes are ignored, and the heart check takes its
 * success path.
 */
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/economy/GameUtils.Rewards.h"
#include "game/economy/HeartController.h"
#include "game/economy/TopbarMap.h"
#include "game/economy/UITopbarManager.h"
#include "game/economy/screens/GameRewardController.h"
#include "game/economy/screens/OneItemReward.h"
#include "game/economy/screens/RewardItem.h"

REGISTER(TopbarMap)
REGISTER(UITopbarManager)
REGISTER(GameRewardController)
REGISTER(OneItemReward)
REGISTER(RewardItem)

void TopbarMap::ScaleAllBooster() {}
void TopbarMap::ScaleIconGem() {}
void TopbarMap::ScaleIconCoin() {}

void UITopbarManager::ShowTopbarMap(float) {}
void UITopbarManager::HideTopbarMap() {}
void UITopbarManager::ShowTopBarCustom(bool, bool, bool, bool, bool, bool, bool, int, bool) {}

int UITopbarManager::GetTopBarOrder() {
	return 0;
}

// Without a box to open, the player has the rewards at once.
void GameRewardController::OnStartEffect(const GameRewardSetup& setup, GiftBoxType) {
	// The save comes before the callbacks and is unconditional: setup.addImmediately isn't read
	// here.
	GameUtils::SaveGameRewards(setup.gameRewards, true, setup.analyticDatas, setup.currencyChangeType);
	setup.onInitCb();
	setup.onClaimCb();
	Dispose();
}

void GameRewardController::OnStartEffect(const GameRewardSetup& setup, ChestType, bool) {
	// Type1 only fills the parameter, since the method called ignores the box type.
	OnStartEffect(setup, GiftBoxType::Type1);
}

// Runs the same callbacks as OnStartEffect but saves nothing, so rewards on this path must be
// granted by other code.
void GameRewardController::OnStartEffectIAP(const GameRewardSetup& setup, GiftBoxType) {
	setup.onInitCb();
	setup.onClaimCb();
	Dispose();
}

void GameRewardController::OnStartEffectNoneActive(const GameRewardSetup& setup, GiftBoxType giftBoxType) {
	OnStartEffect(setup, giftBoxType);
}

void GameRewardController::SetPlayFlyAnimation() {}

void GameRewardController::Dispose() {
	node->Destroy();
}

void OneItemReward::SetupToFly(const GameRewardItem& rewardItem, Node*, float, Action<> onShow, Action<> onHide, bool isAddReward, bool, bool) {
	onShow();
	// With isAddReward false the item is only shown and hidden, so a reward that was already
	// counted isn't added twice.
	if (isAddReward) {
		GameUtils::SaveGameRewardItem(rewardItem);
	}
	onHide();
	node->Destroy();
}

// Nobody gives hearts back yet, so nobody takes them.
void HeartController::SubHeart() {}
void HeartController::AddHeart(int) {}
void HeartController::SetNumHeart(int) {}
void HeartController::AddTimeSecondsInfinity(int) {}
void HeartController::SetTimeInfinity(int) {}

// The second callback is never run. A player with 0 hearts passes too, which fits SubHeart taking
// none.
void HeartController::IsHasHeartOrInfinityHeart(Action<> ifTrue, Action<>) {
	ifTrue();
}

void UITopbarManager::UpdateTopBarState() {}
void UITopbarManager::ShowTopBarUpgrade(bool, int, bool) {}

void OneItemReward::FlyGameWin(Action<> onComplete) {
	// Hidden first, so onComplete already finds the node inactive.
	node->SetActive(false);
	onComplete();
}

void UITopbarManager::ShowTopBarGem() {}
