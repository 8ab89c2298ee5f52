#include "game/ads/IronSourceController.h"
#include "game/foundation/Logger.h"
#include "game/level/LevelResult.h"
#include "game/map/screens/MapController.h"

// Advertisements between a level and the map.

Action<> MapController::CanAutoPopupShowInterstitial(Action<> next) {
	return {this, [next] {
		Logger::Instance()->Debug<MapController>("Check condition show interstitial isLastKeyCollected={0} isWinLevel={1}", LevelResult::isLastKeyCollected,
			LevelResult::isWinLevel);
		// No advertisement after a win that opens the way to another restaurant.
		bool isDue = LevelResult::isWinLevel && !LevelResult::isLastKeyCollected;
		if (!isDue) {
			next();
			return;
		}
		LevelResult::isWinLevel = false;
		IronSourceController::ShowInterstitialByAdsPlace("GameWin", [next](bool) { next(); });
	}};
}
