#include "game/ads/IronSourceController.h"

REGISTER(IronSourceController)

void IronSourceController::ShowInterstitial(const std::string&, Action<bool> onResult, bool, bool) {
	onResult(false);
}

bool IronSourceController::IsShowDoubleCoinV2() {
	return false;
}
