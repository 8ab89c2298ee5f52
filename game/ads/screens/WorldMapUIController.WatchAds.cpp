#include "engine/ui/Button.h"
#include "game/ads/WatchAdManager.h"
#include "game/ads/screens/BtnWatchAd.h"
#include "game/foundation/MonoExtensions.h"
#include "game/map/screens/WorldMapUIController.h"

static void ShowWatchAdsButton(BtnWatchAd* button) {
	TimeSpan timer;
	bool canWatchAd = false;
	bool canShowButton = false;
	WatchAdManager::CanWatchAd(timer, canWatchAd, canShowButton);
	button->SetActive(canShowButton);
	button->SetState(timer, canWatchAd);
}

// Whether the videos are unlocked is asked once for each map: a player who gets this far on it sees the button on the next one.
void WorldMapUIController::InvokeCheckWatchAdsBtn() {
	Ref<BtnWatchAd> button = btnWatchAds ? btnWatchAds->node->Get<BtnWatchAd>() : nullptr;
	if (button && WatchAdManager::IsUnLock()) {
		MonoExtensions::InvokeRepeatingSafe(this, [button] { ShowWatchAdsButton(button); }, 0, 1);
	}
}
