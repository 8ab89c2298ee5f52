/*
 * Answers questions about adverts, offer walls and watch buttons with a flat no. Queries return
 * false or 0, and the interstitial and rewarded video requests run one callback with false before
 * they return, so a waiting flow can go on. No state is kept between calls, so their order doesn't
 * matter here.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ads/IronSourceController.h"
#include "game/ads/IronSourceOfferWallManager.h"
#include "game/ads/TableAds.h"
#include "game/ads/WatchAdManager.h"
#include "game/ads/screens/BtnWatchAd.h"

REGISTER(IronSourceController)
REGISTER(BtnWatchAd)

void IronSourceController::DoInit() {}
void IronSourceController::UpdateSegment() {}

// The callback runs inside the call, so whatever the caller needs in it must be ready beforehand.
void IronSourceController::ShowInterstitialByAdsPlace(const std::string&, Action<bool> onSucess) {
	onSucess(false);
}

void IronSourceController::ShowInterstitial(const std::string&, Action<bool> onSucess, bool, bool) {
	onSucess(false);
}

bool IronSourceController::CheckShowInterstitialByAdsPlace2(const std::string&) { return false; }
bool IronSourceController::IsInterstitialAvailable() { return false; }
bool IronSourceController::IsInterstititalShowed() { return false; }
bool IronSourceController::IsRewardVideoAvailable(const std::string&) { return false; }
bool IronSourceController::IsRewardVideoAvailable() { return false; }
bool IronSourceController::IsShowDoubleCoinV2() { return false; }

// The refusal goes through canShow. The first callback is dropped without being run, so a next
// step placed there doesn't happen.
void IronSourceController::ShowRewardedVideo2(const std::string&, Action<bool>, Action<bool> canShow) {
	canShow(false);
}

void IronSourceController::ShowRewardedVideo(const std::string&, Action<bool>, Action<bool> canShow) {
	canShow(false);
}

void IronSourceController::ShowOfferWall() {}
bool IronSourceController::IsOfferwallAvailable() { return false; }

bool IronSourceOfferWallManager::IsUnLock() { return false; }
bool IronSourceOfferWallManager::IsEnable() { return false; }
bool IronSourceOfferWallManager::IsUnLockAndAvailable() { return false; }
int IronSourceOfferWallManager::GetUnClaimCredit() { return 0; }
void IronSourceOfferWallManager::AddUnClaimCredit(int) {}
void IronSourceOfferWallManager::ResetUnClaimCredit() {}
// Hands the caller's own next step back unchanged, so a chain of popups goes on as if this link
// weren't in it.
Action<> IronSourceOfferWallManager::CanAutoPopup(Action<> nextAction) { return nextAction; }

void TableAds::InitDefaultConfig() {}

bool WatchAdManager::IsUnLock() { return false; }

// All three outputs are written on each call, so callers may pass flags that hold nothing yet.
void WatchAdManager::CanWatchAd(TimeSpan& timer, bool& canWatchAd, bool& canShowButton) {
	timer = {};
	canWatchAd = canShowButton = false;
}

bool WatchAdManager::CanWatchAd() { return false; }
int WatchAdManager::GetWatchAdCount() { return 0; }
void WatchAdManager::NeedCheckResetCount() {}
void WatchAdManager::Reset() {}
void WatchAdManager::OnWatchAdsSuccess() {}
void WatchAdManager::CheckPushNoti() {}

// The argument is ignored: SetActive(true) also turns the node off, so this method can't show the
// button.
void BtnWatchAd::SetActive(bool) { node->SetActive(false); }
void BtnWatchAd::SetState(TimeSpan, bool) {}
void BtnWatchAd::SetText(const std::string&) {}
