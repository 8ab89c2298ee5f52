#include "game/ads/IronSourceController.h"
#include "game/data/DataManager.h"

#include <algorithm>

bool IronSourceController::IsInterstitialPlacementCapped(const std::string& place) {
	return Ads::interstitial.IsCapped(place);
}

bool IronSourceController::IsInterstititalShowed() {
	return DataManager::GetCommon().GetInt("showed_inter") == 1;
}

bool IronSourceController::IsDemandVideoAvailable() const {
	auto isReady = [](const std::string& unit) { return Ads::video.IsReady(unit); };
	return HasListAdUnit() && (isRewardedVideoAvailable || std::ranges::any_of(listVideoAdUnits, isReady));
}

// Loads the first unit that has no video, and then the next one.
void IronSourceController::PreloadLoadAllDemandVideo() {
	auto isMissing = [](const std::string& unit) { return !Ads::video.IsReady(unit); };
	auto unit = std::ranges::find_if(listVideoAdUnits, isMissing);
	if (unit != listVideoAdUnits.end()) {
		LoadVideo(*unit, {this, [this](bool isLoaded) {
			if (isLoaded) {
				PreloadLoadAllDemandVideo();
			}
		}});
	}
}
