/*
 * Runs the gift flow with no opening animation. The OnStartEffect variants end in
 * OnStartEffectIAP, which runs the init callback, raises the currency event, removes the gift box,
 * destroys the node and then runs the claim callback.
 */
#include "engine/core/Node.h"
#include "game/data/DataManagerEvent.h"
#include "game/economy/GameUtils.Rewards.h"
#include "game/economy/UIUtils.Rewards.h"

REGISTER(GameRewardController)

void GameRewardController::SetTexTitle(const std::string&) {}
void GameRewardController::SetPlayFlyAnimation() {}

void GameRewardController::SetOnShowClaimButton(Action<> action) {
	action();
}

void GameRewardController::SetActiveTextResName(bool) {}
void GameRewardController::ShowWelcomeBackUi() {}
void GameRewardController::OnClaimDone() {}

// Without a box to open, the player has the rewards at once.
void GameRewardController::OnStartEffect(const GameRewardSetup& setup, GiftBoxType giftBoxType) {
	// When addImmediately is false nothing is saved here, yet the flow below still runs and
	// reports a claim, so the rewards must be granted elsewhere.
	if (setup.addImmediately) {
		GameUtils::SaveGameRewards(setup.gameRewards, setup.updateImmediately, setup.analyticDatas, setup.currencyChangeType);
	}
	OnStartEffectIAP(setup, giftBoxType);
}

void GameRewardController::OnStartEffect(const GameRewardSetup& setup, ChestType, bool) {
	// Type1 only fills the parameter: OnStartEffectIAP, where the box type ends up, ignores it.
	OnStartEffect(setup, GiftBoxType::Type1);
}

void GameRewardController::OnStartEffectIAP(const GameRewardSetup& setup, GiftBoxType) {
	isClaim = true;
	setup.onInitCb();
	DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::GEMS, 0);
	UIUtils::RemoveGiftBox(this);
	Dispose();
	setup.onClaimCb();
}

void GameRewardController::OnStartEffectNoneActive(const GameRewardSetup& setup, GiftBoxType giftBoxType) {
	OnStartEffect(setup, giftBoxType);
}

void GameRewardController::Dispose() {
	node->Destroy();
}
