#include "game/ui/ways/UIUtils.Shop.h"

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
	PopupManager::OpenPopupWindows(UIConstants::UIStore, {.args = StoreArgs{tab, mapId, showAll}, .onHideCallBack = std::move(onCloseCb)});
}
