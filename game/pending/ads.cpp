#include "game/ads/IronSourceController.h"
#include "game/ads/TableAds.h"

REGISTER(IronSourceController)

void IronSourceController::ShowInterstitial(const std::string&, Action<bool> onResult, bool, bool) {
	onResult(false);
}

bool IronSourceController::IsShowDoubleCoinV2() {
	return false;
}

void TableAds::InitDefaultConfig() {}

void IronSourceController::UpdateSegment() {}

bool IronSourceController::IsRewardVideoAvailable(const std::string&) {
	return false;
}

void IronSourceController::ShowRewardedVideo2(const std::string&, Action<bool>, Action<bool> canShow) {
	canShow(false);
}
