#include "game/ui/ways/UIUtils.Shop.h"

#include "game/level/GameplayManager.h"
#include "game/shop/screens/StoreController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

void UIUtils::OpenStoreTab(int mapId, STORE_TYPE tab, Action<> onCloseCb, bool showAll) {
	if (StoreController* store = StoreController::Instance()) {
		store->OpenStoreTab(tab, showAll);
		onCloseCb();
		return;
	}
	StoreController::FinishClosing();
	int restaurant = mapId == -1 ? Gameplay::GameplayManager::CurrentRestaurant : mapId;
	PopupManager::OpenPopupWindows(UIConstants::UIStore, {.args = StoreArgs{tab, restaurant, showAll}, .onHideCallBack = std::move(onCloseCb)});
}
