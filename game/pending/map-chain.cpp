// What other features will show on the map by themselves.

#include "game/map/screens/MapController.h"

// --- services ---

Action<> MapController::CanClaimNotificationReward(Action<> next) { return next; }
Action<> MapController::CanAutoPopupInviteFriend(Action<> next) { return next; }
Action<> MapController::CanAutoPopupInviteClaim(Action<> next) { return next; }
Action<> MapController::CanAutoPopupInviteNotice(Action<> next) { return next; }

// --- seasons, contests, tour, social ---

Action<> MapController::CanAutoPopEventPopup(Action<> next) { return next; }
Action<> MapController::CanAutoCollectIngreEventCL(Action<> next) { return next; }
Action<> MapController::CanAutoPopBook(Action<> next) { return next; }
Action<> MapController::CanAutoPopupSpecialEvent(Action<> next) { return next; }
Action<> MapController::CanAutoPopupEventEnless(Action<> next) { return next; }
Action<> MapController::CanAutoShowRewardEventQM(Action<> next) { return next; }
Action<> MapController::CanAutoShowPopupPlayEventQM(Action<> next) { return next; }
Action<> MapController::CanAutoPopupWorldTourEvent(Action<> next) { return next; }
Action<> MapController::CanAutoSocialTeamInvite(Action<> next) { return next; }
