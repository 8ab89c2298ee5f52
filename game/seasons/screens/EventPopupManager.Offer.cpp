#include "game/seasons/EventPopupManager.h"
#include "game/seasons/EventPopupUtils.h"
#include "game/seasons/screens/EventPopupController.h"

#include <algorithm>

int EventPopupManager::GetIapEventTime() {
	if (!availableIapEvent || EventPopupUtils::IsBoughtEventId(availableIapEvent->id)) {
		return 0;
	}
	return std::max(availableIapEvent->GetCountDownRemaing(), 0);
}

void EventPopupManager::OpenIapEvent(Action<> onCloseNotBuy) {
	if (!availableIapEvent || !EventPopupController::Open(*availableIapEvent, onCloseNotBuy)) {
		onCloseNotBuy();
	}
}
