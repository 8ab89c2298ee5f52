#include "game/ads/IronSourceOfferWallManager.h"

#include "game/ads/IronSourceController.h"
#include "game/analytics/EVENT_NAME.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/ui/popups/UIUtils.h"

static constexpr const char* CREDITS = "ofw_credit"; // in the player's common store

bool IronSourceOfferWallManager::IsUnLock() {
	return GameUtils::IsFeatureUnlocked(GameConfigManager::GetGlobal().unlockAdsOfferWall);
}

bool IronSourceOfferWallManager::IsEnable() {
	return GameConfigManager::GetGlobal().enable_offer_wall_ads == 1;
}

bool IronSourceOfferWallManager::IsUnLockAndAvailable() {
	return IsUnLock() && IsEnable() && IronSourceController::IsOfferwallAvailable();
}

void IronSourceOfferWallManager::Open() {
	if (!UIUtils::CheckInternet()) {
		return;
	}
	IronSourceController::ShowOfferWall();
	GameAnalyticManager::TrackEvent("ADS_OFFER_WALL_CLICK");
}

int IronSourceOfferWallManager::GetUnClaimCredit() {
	return DataManager::GetCommon().GetInt(CREDITS);
}

void IronSourceOfferWallManager::AddUnClaimCredit(int credits) {
	DataManager::GetCommon().SetInt(CREDITS, GetUnClaimCredit() + credits);
}

void IronSourceOfferWallManager::ResetUnClaimCredit() {
	DataManager::GetCommon().SetInt(CREDITS, 0);
}

static void Pay(const Action<>& nextAction) {
	int credits = IronSourceOfferWallManager::GetUnClaimCredit();
	if (credits < 1) {
		nextAction();
		return;
	}
	GameRewardSetup setup{.gameRewards = {{{REWARD_TYPE::GEM, credits}}}, .onClaimCb = nextAction,
		.analyticDatas = {{"change_type", NameOf(EVENT_NAME::ADS_OFFER_WALL_REWARD)}}};
	Nim::Tools::RouteSetup fromTheMiddle = Nim::Tools::RouteSetup::From({}, 0.5f);
	GameRewardController* box = UIUtils::CreateGiftBox(std::move(setup), GiftBoxType::Type1, fromTheMiddle);
	IronSourceOfferWallManager::ResetUnClaimCredit(); // the player has the gems, even if no box could be shown
	if (box) {
		box->SetTexTitle("offerwall_giftbox_title");
	} else {
		nextAction();
	}
}

Action<> IronSourceOfferWallManager::CanAutoPopup(Action<> nextAction) {
	return [nextAction] { Pay(nextAction); };
}
