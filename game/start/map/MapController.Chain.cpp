#include "game/ads/IronSourceOfferWallManager.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/foundation/Logger.h"
#include "game/map/screens/MapController.h"
#include "game/quests/WelcomeBackManager.h"
#include "game/server/SupportListener.h"
#include "game/services/EmailGiftCodeManager.h"
#include "game/shop/FlavorPackManager.h"
#include "game/shop/GemSpecialOfferManager.h"
#include "game/shop/SpecialOfferManagerV2.h"
#include "game/social/GuildQuestPopupLogic.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

#include <functional>

namespace {
	// Makes a step from the one that follows.
	using Step = std::function<Action<>(Action<>)>;

	auto StepsOf(MapController* map) {
		return [map](Action<> (MapController::*make)(Action<>)) { return [map, make](Action<> next) { return (map->*make)(next); }; };
	}

	Action<> Join(const std::vector<Step>& steps) {
		Action<> next;
		for (auto step = steps.rbegin(); step != steps.rend(); ++step) {
			next = (*step)(next);
		}
		return next;
	}
}

void MapController::CanAutoPopLists() {
	auto own = StepsOf(this);
	Logger::Instance()->Debug<MapController>("CanAutoPopLists");
	Join({
		own(&MapController::CanClaimNotificationReward),
		own(&MapController::CanAutoPopupServerError),
		own(&MapController::CanAutoPopNavigation),
		own(&MapController::CanAutoBannedPopup),
		own(&MapController::CanOpenPopupUpdateReward),
		WelcomeBackManager::CanAutoPopup,
		SupportListener::CanAutoPopupGift,
		own(&MapController::CanAutoPopupRewardOpenRest),
		EmailGiftCodeManager::CanAutoPopupReward,
		IronSourceOfferWallManager::CanAutoPopup,
		// what the last level has brought
		own(&MapController::CanAutoClaimAddStarGift),
		own(&MapController::CanAutoClaimRewardStarGift),
		own(&MapController::CanRunFxAddKey),
		own(&MapController::CanShowGiftBoxUnlockNextRes),
		own(&MapController::CanShowGiftBoxUnlockLevelStage),
		// offers
		own(&MapController::CanAutoPopupNewRewardIAP),
		FlavorPackManager::CanAutoPopup,
		SpecialOfferManagerV2::CanAutoPopup,
		own(&MapController::CanAutoPopupSpecialOffer),
		own(&MapController::CanAutoPopEventPopup),
		own(&MapController::CanAutoPopDailyBonus),
		// lessons, and what helps after a lost level
		own(&MapController::CanAutoPopUpgradeDeliver),
		own(&MapController::CheckHasTutorial),
		own(&MapController::CheckHasTutRecommendLevel),
		own(&MapController::CanShowTutPiggyBankFull),
		own(&MapController::CanAutoPopupUpgradeLoseLogic),
		own(&MapController::CanAutoRecomentLogin),
		own(&MapController::CanAutoPopupRate),
		own(&MapController::CanAutoPopupStarterPackFailure),
		own(&MapController::CanAutoPopupInviteFriend),
		own(&MapController::CanAutoOpenStarterPack),
		own(&MapController::CanAutoPopupStarterPackv2),
		GemSpecialOfferManager::CanAutoPopup,
		own(&MapController::CanAutoPopupInviteClaim),
		own(&MapController::CanAutoPopupInviteNotice),
		// events and teams
		own(&MapController::CanAutoCollectIngreEventCL),
		own(&MapController::CanAutoPopBook),
		own(&MapController::CanAutoPopupSpecialEvent),
		own(&MapController::CanAutoPopupEventEnless),
		own(&MapController::CanAutoShowRewardEventQM),
		own(&MapController::CanAutoShowPopupPlayEventQM),
		Social::Guild::GuildQuestPopupLogic::CanAutoPopupRewardTeamQuest,
		Social::Guild::GuildQuestPopupLogic::CanAutoPopupTeamQuestIntro,
		EmailGiftCodeManager::CanAutoPopupEmailMap,
		own(&MapController::CanAutoPopupWorldTourEvent),
		own(&MapController::CanAutoPopupRegainHeart),
		own(&MapController::CanAutoSocialTeamInvite),
		own(&MapController::CanAutoDailyQuestAlert),
		own(&MapController::CanAutoAlertAchievement),
		own(&MapController::CanAutoPopupShowInterstitial),
		own(&MapController::CanAutoPopupNoAds),
		// on to the next level
		own(&MapController::CanAutoPopupLevelGoal),
		own(&MapController::CanAutoAnimFinger),
	})();
}

void MapController::CanAutoPopupByChangeMap() {
	if (!PopupManager::IsNoActivePopup() || UIUtils::AnyGiftBoxActive()) {
		return;
	}
	auto own = StepsOf(this);
	Join({
		own(&MapController::CanAutoPopUpgradeDeliver),
		own(&MapController::CanAutoPopupRewardOpenRest),
		own(&MapController::CheckHasTutorial),
		own(&MapController::CanAutoOpenStarterPack),
		own(&MapController::CanShowGiftBoxUnlockNextRes),
		own(&MapController::CanShowGiftBoxUnlockLevelStage),
	})();
}
