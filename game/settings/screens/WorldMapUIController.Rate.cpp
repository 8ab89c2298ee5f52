#include "engine/device/Device.h"
#include "game/analytics/FirebaseController.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

// Asks the player how the game is. The first time, UIRate comes before with a gift.
void WorldMapUIController::OnClickButtonRate(bool isFromMap) {
	if (!FirebaseController::GetRemoteConfigBool("rating_popup", true)) {
		return;
	}
	if (!GameUtils::HasInternet()) {
		UIUtils::NoInternetNotice({}, !isFromMap);
	} else if (isFromMap) {
		PopupManager::OpenPopupWindows(APIItemMapSupport::IsShowTutRate() ? UIConstants::UIRateNew : UIConstants::UIRate);
	} else {
		DataManager::GetDataModel()->tutorial->SetInt("is_rate", 1);
		Device::Open(GameConfigManager::GetGlobal().link_app_android);
	}
}
