#include "game/ads/screens/WatchAdShopController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"

REGISTER(WatchAdShopController)

void WatchAdShopController::OnShow() {
	Base::OnShow();
	GameAnalyticManager::TrackEvent("WATCHAD_IAP_SHOP_SHOW");
}

void WatchAdShopController::OnClickBtnWatch() {
	Base::OnClickBtnWatch();
	GameAnalyticManager::TrackEvent("WATCHAD_IAP_SHOP_BUTTON");
}

WatchAdPayment WatchAdShopController::GetPayment() {
	return {.rewards = GameConfigManager::GetGlobal().watch_ad_shop_reward,
		.analyticDatas = {{"change_type", NameOf(EVENT_NAME::WATCH_AD_SHOP)}, {"location", NameOf(CURRENCY_CHANGE_LOCATION::MAP)}},
		.event = "WATCHAD_IAP_SHOP", .onClaimed = {this, &WatchAdShopController::OnCloseClick}};
}
