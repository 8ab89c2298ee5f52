#include "game/map/screens/MapController.h"
#include "game/start/GameManager.h"
#include "game/tour/WorldTourManager.h"
#include "game/tour/WorldTourUserDataManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

// Opens the tour's screen after each of its levels, to explain it to a new player, and when a link leads there.
Action<> MapController::CanAutoPopupWorldTourEvent(Action<> next) {
	return {this, [next] {
		const bool isLinked = GameManager::IsDeepLinkForThisAction(DEEP_LINK_ACTION::EVENT_WORLD_TOUR);
		if (isLinked) {
			GameManager::ResetDeepLinkData();
		}
		const bool isReady = WorldTourManager::HasAllData() && !WorldTourUserDataManager::IsWaitingFetchingData();
		if (!isReady || !(isLinked || WorldTourManager::isPlaying || WorldTourManager::CanShowHelp())) {
			next();
		} else if (WorldTourManager::IsUnLock()) {
			WorldTourManager::ResetVariables();
			PopupManager::OpenPopupWindows(UIConstants::UIWorldTour, {.onHideCallBack = next});
		} else if (isLinked) {
			WorldTourManager::ShowPopupPlayToUnLock(next);
		} else {
			next();
		}
	}};
}
