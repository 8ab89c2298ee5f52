#include "game/map/screens/MapController.h"

#include "game/menu/OneSignalCustomAction.h"

Action<> MapController::CanClaimNotificationReward(Action<> next) {
	return [next] { OneSignalCustomAction::CheckOneSignalCustomAction(next); };
}
