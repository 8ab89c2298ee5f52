// What other features will show on the map by themselves.

#include "game/map/screens/MapController.h"
#include "game/start/GameManager.h"

// --- services ---

Action<> MapController::CanClaimNotificationReward(Action<> next) { return next; }
Action<> MapController::CanAutoPopupInviteFriend(Action<> next) { return next; }
Action<> MapController::CanAutoPopupInviteClaim(Action<> next) { return next; }
Action<> MapController::CanAutoPopupInviteNotice(Action<> next) { return next; }

// --- seasons, tour, social ---

Action<> MapController::CanAutoSocialTeamInvite(Action<> next) { return next; }

// A link to the tour has waited for this, though there is none to open yet.
Action<> MapController::CanAutoPopupWorldTourEvent(Action<> next) {
	return [next] {
		if (GameManager::IsDeepLinkForThisAction(DEEP_LINK_ACTION::EVENT_WORLD_TOUR)) {
			GameManager::ResetDeepLinkData();
		}
		next();
	};
}
