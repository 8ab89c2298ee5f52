// What other features will show on the map by themselves.

#include "game/map/screens/MapController.h"

// --- services ---

Action<> MapController::CanAutoPopupInviteFriend(Action<> next) { return next; }
Action<> MapController::CanAutoPopupInviteClaim(Action<> next) { return next; }
Action<> MapController::CanAutoPopupInviteNotice(Action<> next) { return next; }
