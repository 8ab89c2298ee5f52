// What the map shows by itself.

#include "game/map/screens/MapController.h"

void MapController::CanAutoPopLists() {}
void MapController::CanAutoPopupByChangeMap() {}
void MapController::DoCheckDeliveringItemLoop() {}

bool MapController::CheckOpenPopupUpdateReward() {
	return false;
}

// --- the map's own ---

Action<> MapController::CanAutoPopNavigation(Action<> next) { return next; }
Action<> MapController::CanAutoPopupRewardOpenRest(Action<> next) { return next; }
Action<> MapController::CanRunFxAddKey(Action<> next) { return next; }
Action<> MapController::CanShowGiftBoxUnlockNextRes(Action<> next) { return next; }
Action<> MapController::CanShowGiftBoxUnlockLevelStage(Action<> next) { return next; }
Action<> MapController::CheckHasTutorial(Action<> next) { return next; }
Action<> MapController::CheckHasTutRecommendLevel(Action<> next) { return next; }
Action<> MapController::CanAutoPopupLevelGoal(Action<> next) { return next; }
Action<> MapController::CanAutoAnimFinger(Action<> next) { return next; }

// --- economy, ads ---

Action<> MapController::CanAutoPopupRegainHeart(Action<> next) { return next; }
Action<> MapController::CanAutoPopupShowInterstitial(Action<> next) { return next; }

// --- upgrades ---

Action<> MapController::CanAutoPopUpgradeDeliver(Action<> next) { return next; }
Action<> MapController::CanAutoPopupUpgradeLoseLogic(Action<> next) { return next; }

// --- quests ---

Action<> MapController::CanAutoClaimAddStarGift(Action<> next) { return next; }
Action<> MapController::CanAutoClaimRewardStarGift(Action<> next) { return next; }
Action<> MapController::CanAutoPopDailyBonus(Action<> next) { return next; }
Action<> MapController::CanAutoDailyQuestAlert(Action<> next) { return next; }
Action<> MapController::CanAutoAlertAchievement(Action<> next) { return next; }

// --- shop ---

Action<> MapController::CanAutoPopupNewRewardIAP(Action<> next) { return next; }
Action<> MapController::CanAutoPopupSpecialOffer(Action<> next) { return next; }
Action<> MapController::CanShowTutPiggyBankFull(Action<> next) { return next; }
Action<> MapController::CanAutoPopupStarterPackFailure(Action<> next) { return next; }
Action<> MapController::CanAutoOpenStarterPack(Action<> next) { return next; }
Action<> MapController::CanAutoPopupStarterPackv2(Action<> next) { return next; }
Action<> MapController::CanAutoPopupNoAds(Action<> next) { return next; }

// --- server ---

Action<> MapController::CanAutoPopupServerError(Action<> next) { return next; }
Action<> MapController::CanAutoBannedPopup(Action<> next) { return next; }
Action<> MapController::CanAutoRecomentLogin(Action<> next) { return next; }

// --- services ---

Action<> MapController::CanClaimNotificationReward(Action<> next) { return next; }
Action<> MapController::CanOpenPopupUpdateReward(Action<> next) { return next; }
Action<> MapController::CanAutoPopupRate(Action<> next) { return next; }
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
