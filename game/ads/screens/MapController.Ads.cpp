#include "game/ads/IronSourceController.h"
#include "game/foundation/Logger.h"
#include "game/map/screens/MapController.h"
#include "game/results/LevelResult.h"

// Advertisements between a level and the map.

Action<> MapController::CanAutoPopupShowInterstitial(Action<> next) {
	return {this, [next] {
		Logger::Instance()->Debug<MapController>("Check condition show interstitial isLastKeyCollected={0} isWinLevel={1}", LevelResult::isLastKeyCollected,
			LevelResult::isWinLevel);
		bool isDue = LevelResult::isWinLevel && !LevelResult::isLastKeyCollected;
		if (!isDue) {
			next();
			return;
		}
		LevelResult::isWinLevel = LevelResult::isLastKeyCollected = false;
		IronSourceController::ShowInterstitialByAdsPlace("GameWin", [next](bool) { next(); });
	}};
}
