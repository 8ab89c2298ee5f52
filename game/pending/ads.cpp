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
