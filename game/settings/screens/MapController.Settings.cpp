#include "engine/core/Log.h"
#include "game/analytics/FirebaseController.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/foundation/GameVersion.h"
#include "game/foundation/NimUtils.h"
#include "game/map/screens/MapController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

#include <algorithm>

// What the map asks after an update of the game, and how the player likes it.

using Nim::Utilities::NimUtils::VersionCompare;

// --- a new version of the game ---

// The player has the keys for another restaurant, which comes first.
static bool IsRestaurantComing() {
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

// Each version brings one gift to each player, and to each device: UIUpdateReward notes both.
bool MapController::CheckOpenPopupUpdateReward() {
	auto isDue = [](const std::string& lastGift) { return lastGift.empty() || IsOlder(lastGift); };
	return isDue(DataUtils::GetString("update_reward_version")) && IsOlder(DataManager::GetDataCurrency()->GetString("start_version"))
		&& isDue(DataManager::GetCommon().GetString("URVer")) && !IsRestaurantComing();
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
		bool isFirst = DataManager::GetDataModel()->tutorial->GetInt("tut_rate") == 0 && IsAt(GameConfigManager::GetGlobal().lvl_rate);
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
