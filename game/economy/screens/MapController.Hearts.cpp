#include "game/data/DataManager.h"
#include "game/economy/HeartController.h"
#include "game/map/screens/MapController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

// Offers hearts to a player who has none, once on each map. The popup begins the map's chain anew when it closes.
Action<> MapController::CanAutoPopupRegainHeart(Action<> next) {
	return {this, [this, next] {
		bool isDue = HeartController::GetCurrentHeart() == 0 && !autoOpenRegainHeart && DataManager::GetDataModel()->tutorial->GetInt("tut_lose_heart") == 1
			&& !HeartController::CheckHasTimeInfinity();
		if (!isDue) {
			next();
			return;
		}
		autoOpenRegainHeart = true;
		PopupManager::OpenPopupWindows(UIConstants::UIBuyHeart);
	}};
}
