#include "game/map/screens/MapController.h"
#include "game/seasons/EventPopupManager.h"
#include "game/seasons/screens/EventPopupController.h"

// Shows one of the server's popups. When its window closes, the map begins its steps anew.
Action<> MapController::CanAutoPopEventPopup(Action<> next) {
	return {this, [next] {
		const auto popup = EventPopupManager::HasEventDatas();
		if (!popup || !EventPopupController::Open(*popup)) {
			next();
		}
	}};
}
