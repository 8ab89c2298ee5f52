#include "game/analytics/FirebaseController.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUtils.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/economy/DataCurrency.h"
#include "game/economy/HeartController.h"
#include "game/foundation/GameVersion.h"
#include "game/foundation/NimUtils.h"
#include "game/level/GameplayManager.h"
#include "game/map/APIItemMapSupport.h"
#include "game/map/APILevelSupport.h"
#include "game/map/screens/MapController.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/quests/AchievementManager.h"
#include "game/quests/DailyBonusManager.h"
#include "game/quests/DailyQuestUtils.h"
#include "game/quests/StarGiftBoxManager.h"
#include "game/quests/screens/DailyQuestAlert.h"
#include "game/quests/screens/StarGiftBoxController.h"
#include "game/quests/screens/UIStarGiftBoxClaim.h"
#include "game/server/DataLoginUtils.h"
#include "game/services/AIHelpServiceManager.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

#include <algorithm>

// What other features want the player to see.

using Gameplay::GameplayManager;
using Nim::Utilities::NimUtils::VersionCompare;

static DataManagerBase& GetTutorialStore() {
	return *DataManager::GetDataModel()->tutorial;
}

// The player is there, and has passed exactly so many levels.
static bool IsAt(const LevelConfigure& level) {
	return GameplayManager::CurrentRestaurant == level.RestID && DataManager::Instance()->GetRestaurantLevels(level.RestID) == level.NumLevel;
}

// --- the server and the account ---

Action<> MapController::CanAutoPopupServerError(Action<> next) {
	return {this, [next] {
		const TableGlobal& global = GameConfigManager::GetGlobal();
		const LevelConfigure& level = DataLoginUtils::IsLoginedServer() ? global.unlock_server_error_user_id : global.unlock_server_error;
		if (global.enable_server_error_popup == 0 || DataLoginUtils::IsShowServerError() || !GameUtils::IsFeatureUnlocked(level)) {
			next();
			return;
		}
		PopupManager::OpenPopupWindows(UIConstants::UIServerError2, {.onHideCallBack = next});
		DataLoginUtils::SetKeyShowPopupError();
	}};
}

static void AskSupport() {
	if (GameUtils::HasInternet()) {
		AIHelpServiceManager::ShowConversationWithConfig();
		AIHelpServiceManager::Reset();
	} else {
		UIUtils::NoInternetNotice();
	}
}

// The box stays for good.
Action<> MapController::CanAutoBannedPopup(Action<> next) {
	return {this, [next] {
		if (!DataLoginUtils::IsBanned()) {
			next();
			return;
		}
		UIUtils::ShowMsgBox({.chooseYes = AskSupport, .message = "UIPopup/banned_popup_content", .title = "UIPopup/banned_popup_title",
			.yesText = "UIPopup/banned_popup_button", .hideCloseBtn = true, .hideOutSideBtn = true, .dontClosePopup = true});
	}};
}

Action<> MapController::CanAutoRecomentLogin(Action<> next) {
	return {this, [next] {
		bool isDue = !DataLoginUtils::IsDisableLogIn() && GetTutorialStore().GetInt("tut_login") == 0 && IsAt(GameConfigManager::GetGlobal().levelConnectFb)
			&& int(DataLoginUtils::GetSyncLoginType()) < 1;
		isDue ? DataLoginUtils::ShowLoginPopup(next) : next();
	}};
}

// --- a new version of the game ---

// Not while the player is about to get another restaurant.
static bool IsOnItsWay() {
	int newest = DataManager::Instance()->GetNewestResId();
	const std::vector<int>& ids = APIItemMapSupport::ListIdMap;
	return APIItemMapSupport::CheckEnoughKeyToUnlockRest(newest) && std::any_of(ids.begin(), ids.end(), [newest](int id) { return id > newest; });
}

// A version that can't be read is no reason for a gift.
static bool IsOlder(const std::string& version) {
	bool isOlder = false;
	Guard("version", [&] { isOlder = !version.empty() && VersionCompare(version, GAME_VERSION) < 0; });
	return isOlder;
}

bool MapController::CheckOpenPopupUpdateReward() {
	std::string claimed = DataUtils::GetString("update_reward_version");
	std::string seen = DataManager::GetCommon().GetString("URVer");
	return (claimed.empty() || IsOlder(claimed)) && IsOlder(DataManager::GetDataCurrency()->GetString("start_version")) && (seen.empty() || IsOlder(seen))
		&& !IsOnItsWay();
}

Action<> MapController::CanOpenPopupUpdateReward(Action<> next) {
	return {this, [this, next] {
		if (GameConfigManager::GetGlobal().enable_update_reward != 0 && CheckOpenPopupUpdateReward()) {
			PopupManager::OpenPopupWindows(UIConstants::UIUpdateReward, {.onHideCallBack = next});
		} else {
			next();
		}
	}};
}

// --- how the player likes it ---

Action<> MapController::CanAutoPopupRate(Action<> next) {
	return {this, [next] {
		bool isFirst = GetTutorialStore().GetInt("tut_rate") == 0 && IsAt(GameConfigManager::GetGlobal().lvl_rate);
		if ((!isFirst && !APIItemMapSupport::CanShowRatePopup3()) || !FirebaseController::GetRemoteConfigBool("rating_popup", true)) {
			next();
		} else if (isFirst) {
			PopupManager::OpenPopupWindows(UIConstants::UIRate); // its gift begins the chain anew
			GameAnalyticManager::TrackEvent("Auto_UIRate");
		} else {
			PopupManager::OpenPopupWindows(UIConstants::UIRateNew, {.onHideCallBack = next});
			GameAnalyticManager::TrackEvent("Auto_UIRateNew");
		}
	}};
}

// --- the bar of stars ---

static void FillStarBar(const Action<>& next) {
	auto* buttons = WorldMapUIController::Instance().Get();
	if (buttons) {
		buttons->ShowPreventTouch();
	}
	Action<> finish([next] {
		if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
			buttons->HidePreventTouch();
		}
		StarGiftBoxManager::ResetCacheAddStar();
		next();
	});
	StarGiftBoxController* bar = StarGiftBoxController::Instance();
	bar ? bar->UpdateProcessWithAnim(finish) : finish();
}

// From its level, or from the button that played a level again.
static void PlaceStar(UIStarGiftBoxClaim& star) {
	UISelectLevel* levels = UISelectLevel::Instance();
	if (!levels) {
		return;
	}
	bool isReplay = std::exchange(APILevelSupport::levelReplayPlayStarAnim, -1) != -1;
	Node* start = isReplay ? levels->btnNextLevel->node : levels->GetItemWithLevel(StarGiftBoxManager::addStarLevel);
	if (start) {
		star.SetStartPos(start->GetPosition());
	}
}

Action<> MapController::CanAutoClaimAddStarGift(Action<> next) {
	return {this, [next] {
		if (!StarGiftBoxManager::cacheAddStar) {
			next();
			return;
		}
		PopupManager::OpenPopupWindows(UIConstants::UIStarGiftBoxClaim, {.onHideCallBack = [next] { FillStarBar(next); }, .onLoaded = [](UIPopWindows* popup) {
			if (auto* star = dynamic_cast<UIStarGiftBoxClaim*>(popup)) {
				PlaceStar(*star);
			}
		}});
	}};
}

Action<> MapController::CanAutoClaimRewardStarGift(Action<> next) {
	return {this, [next] {
		StarGiftBoxController* bar = StarGiftBoxController::Instance();
		if (!bar || !bar->CanShowRewardGift(next)) {
			next();
		}
	}};
}

// --- days, quests and achievements ---

Action<> MapController::CanAutoPopDailyBonus(Action<> next) {
	return {this, [next] {
		if (DailyBonusManager::IsUnlock() && DailyBonusManager::GetDayRewards() != -1) {
			PopupManager::OpenPopupWindows(UIConstants::UIDailyBonus, {.onHideCallBack = next});
		} else {
			next();
		}
	}};
}

Action<> MapController::CanAutoDailyQuestAlert(Action<> next) {
	return {this, [next] {
		DailyQuestUtils::CheckUnClaimItems();
		if (!DailyQuestUtils::HasUnClaimItem() || !PopupManager::IsNoActivePopup()) {
			next();
			return;
		}
		PopupManager::OpenPopupWindows(UIConstants::UIDailyQuestAlert, {.onHideCallBack = next, .onLoaded = [](UIPopWindows* popup) {
			std::string title;
			int id = -1;
			DailyQuestUtils::GetUnClaimData(title, id);
			if (auto* alert = dynamic_cast<DailyQuestAlert*>(popup)) {
				alert->Init(title, id);
			}
		}});
	}};
}

Action<> MapController::CanAutoAlertAchievement(Action<> next) {
	return {this, [next] {
		if (!AchievementManager::IsShowAlertPopup() || GameConfigManager::GetGlobal().disable_achievement != 0) {
			next();
		} else if (!TutorialMapManager::CheckHasTutorialUnlockAchi()) {
			PopupManager::OpenPopupWindows(UIConstants::UIAlertAchievement, {.onHideCallBack = next});
		} else if (PopupManager::IsNoActivePopup()) {
			TutorialMapManager::ActiveTutorial();
		} else {
			next();
		}
	}};
}

// --- hearts ---

// Once for each map. The popup begins the chain anew.
Action<> MapController::CanAutoPopupRegainHeart(Action<> next) {
	return {this, [this, next] {
		bool isDue = HeartController::GetCurrentHeart() == 0 && !autoOpenRegainHeart && GetTutorialStore().GetInt("tut_lose_heart") == 1
			&& !HeartController::CheckHasTimeInfinity();
		if (!isDue) {
			next();
			return;
		}
		autoOpenRegainHeart = true;
		PopupManager::OpenPopupWindows(UIConstants::UIBuyHeart);
	}};
}
