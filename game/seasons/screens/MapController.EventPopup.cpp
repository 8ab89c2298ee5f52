#include "game/map/screens/MapController.h"
#include "game/seasons/EventPopupManager.h"
#include "game/seasons/screens/EventPopupController.h"
#include "game/ui/popups/PopupManager.h"

// One that is chosen counts as shown, so nothing else may be open. When its window closes, the map begins its steps anew.
Action<> MapController::CanAutoPopEventPopup(Action<> next) {
	return {this, [next] {
		const auto popup = PopupManager::IsNoActivePopup() ? EventPopupManager::HasEventDatas() : std::nullopt;
		if (!popup || !EventPopupController::Open(*popup)) {
			next();
		}
	}};
}

void EventPopupManager::OpenIapEvent(Action<> onCloseNotBuy) {
	if (!availableIapEvent || !EventPopupController::Open(*availableIapEvent, onCloseNotBuy)) {
		onCloseNotBuy();
	}
}
