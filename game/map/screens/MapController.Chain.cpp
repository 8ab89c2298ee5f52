#include "game/ads/IronSourceOfferWallManager.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/foundation/Logger.h"
#include "game/map/screens/KnownPopups.h"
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
	struct Step {
		// Makes it from the one that follows.
		std::function<Action<>(Action<>)> make;
		// What it opens. Without that popup it is left out: it would take it for shown, and wait for its end.
		const char* popup = nullptr;
	};

	auto StepsOf(MapController* map) {
		return [map](Action<> (MapController::*make)(Action<>)) { return [map, make](Action<> next) { return (map->*make)(next); }; };
	}

	Action<> Join(const std::vector<Step>& steps) {
		Action<> next;
		for (auto step = steps.rbegin(); step != steps.rend(); ++step) {
			if (!step->popup || KnownPopups::Contains(step->popup)) {
				next = step->make(next);
			}
		}
		return next;
	}
}

void MapController::CanAutoPopLists() {
	auto own = StepsOf(this);
	Logger::Instance()->Debug<MapController>("CanAutoPopLists");
	Join({
		{own(&MapController::CanClaimNotificationReward)},
		{own(&MapController::CanAutoPopupServerError), UIConstants::UIServerError2},
		{own(&MapController::CanAutoPopNavigation)},
		{own(&MapController::CanAutoBannedPopup)},
		{own(&MapController::CanOpenPopupUpdateReward), UIConstants::UIUpdateReward},
		{WelcomeBackManager::CanAutoPopup},
		{SupportListener::CanAutoPopupGift},
		{own(&MapController::CanAutoPopupRewardOpenRest)},
		{EmailGiftCodeManager::CanAutoPopupReward},
		{IronSourceOfferWallManager::CanAutoPopup},
		// what the last level has brought
		{own(&MapController::CanAutoClaimAddStarGift), UIConstants::UIStarGiftBoxClaim},
		{own(&MapController::CanAutoClaimRewardStarGift)},
		{own(&MapController::CanRunFxAddKey)},
		{own(&MapController::CanShowGiftBoxUnlockNextRes)},
		{own(&MapController::CanShowGiftBoxUnlockLevelStage)},
		// offers
		{own(&MapController::CanAutoPopupNewRewardIAP), UIConstants::UINewRewardIAP},
		{FlavorPackManager::CanAutoPopup, UIConstants::UIFlavorPack},
		{SpecialOfferManagerV2::CanAutoPopup, UIConstants::UISpecialOfferV2},
		{own(&MapController::CanAutoPopupSpecialOffer), UIConstants::UISpecialOffer},
		{own(&MapController::CanAutoPopEventPopup)},
		{own(&MapController::CanAutoPopDailyBonus), UIConstants::UIDailyBonus},
		// lessons, and what helps after a lost level
		{own(&MapController::CanAutoPopUpgradeDeliver)},
		{own(&MapController::CheckHasTutorial)},
		{own(&MapController::CheckHasTutRecommendLevel)},
		{own(&MapController::CanShowTutPiggyBankFull)},
		{own(&MapController::CanAutoPopupUpgradeLoseLogic), UIConstants::UIUpgrade},
		{own(&MapController::CanAutoRecomentLogin), UIConstants::UIRecomentLogin},
		{own(&MapController::CanAutoPopupRate), UIConstants::UIRate},
		{own(&MapController::CanAutoPopupStarterPackFailure), UIConstants::UIStarterPackFail},
		{own(&MapController::CanAutoPopupInviteFriend)},
		{own(&MapController::CanAutoOpenStarterPack), UIConstants::UIStarterPack},
		{own(&MapController::CanAutoPopupStarterPackv2), UIConstants::UIStarterPackV2},
		{GemSpecialOfferManager::CanAutoPopup, UIConstants::UIGemSpecialOffer},
		{own(&MapController::CanAutoPopupInviteClaim)},
		{own(&MapController::CanAutoPopupInviteNotice)},
		// events and teams
		{own(&MapController::CanAutoCollectIngreEventCL)},
		{own(&MapController::CanAutoPopBook)},
		{own(&MapController::CanAutoPopupSpecialEvent)},
		{own(&MapController::CanAutoPopupEventEnless)},
		{own(&MapController::CanAutoShowRewardEventQM)},
		{own(&MapController::CanAutoShowPopupPlayEventQM)},
		{Social::Guild::GuildQuestPopupLogic::CanAutoPopupRewardTeamQuest},
		{Social::Guild::GuildQuestPopupLogic::CanAutoPopupTeamQuestIntro},
		{EmailGiftCodeManager::CanAutoPopupEmailMap},
		{own(&MapController::CanAutoPopupWorldTourEvent)},
		{own(&MapController::CanAutoPopupRegainHeart), UIConstants::UIBuyHeart},
		{own(&MapController::CanAutoSocialTeamInvite)},
		{own(&MapController::CanAutoDailyQuestAlert), UIConstants::UIDailyQuestAlert},
		{own(&MapController::CanAutoAlertAchievement), UIConstants::UIAlertAchievement},
		{own(&MapController::CanAutoPopupShowInterstitial)},
		{own(&MapController::CanAutoPopupNoAds), UIConstants::UINoAds},
		// on to the next level
		{own(&MapController::CanAutoPopupLevelGoal)},
		{own(&MapController::CanAutoAnimFinger)},
	})();
}

void MapController::CanAutoPopupByChangeMap() {
	if (!PopupManager::IsNoActivePopup() || UIUtils::AnyGiftBoxActive()) {
		return;
	}
	auto own = StepsOf(this);
	Join({
		{own(&MapController::CanAutoPopUpgradeDeliver)},
		{own(&MapController::CanAutoPopupRewardOpenRest)},
		{own(&MapController::CheckHasTutorial)},
		{own(&MapController::CanAutoOpenStarterPack), UIConstants::UIStarterPack},
		{own(&MapController::CanShowGiftBoxUnlockNextRes)},
		{own(&MapController::CanShowGiftBoxUnlockLevelStage)},
	})();
}
