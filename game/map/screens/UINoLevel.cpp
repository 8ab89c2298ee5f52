#include "game/map/screens/UINoLevel.h"

#include "game/map/APIItemMapSupport.h"
#include "game/map/screens/UINavigation.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

REGISTER(UINoLevel)

void UINoLevel::OnStart() {
	btnNavigation->onClick.Add(this, &UINoLevel::OnClickBtnNavi);
	btnOk->onClick.Add(this, &UINoLevel::OnClickBtnClose);
}

void UINoLevel::OnClickBtnNavi() {
	PopupManager::OpenPopupWindows(UIConstants::UINavigation, {.onLoaded = [](UIPopWindows* popup) {
		if (auto* list = dynamic_cast<UINavigation*>(popup)) {
			list->ScrollToRest(APIItemMapSupport::GetMapToScroll());
		}
	}});
	OnClickBtnClose();
}
