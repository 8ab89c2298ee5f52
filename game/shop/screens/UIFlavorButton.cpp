#include "game/shop/screens/UIFlavorButton.h"

#include "game/shop/FlavorPackManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

REGISTER(UIFlavorButton)

void UIFlavorButton::Refresh() {
	int seconds;
	FlavorPackManager::CanShowBtn(seconds);
	Show(seconds);
}

void UIFlavorButton::OnClickButton() {
	PopupManager::OpenPopupWindows(UIConstants::UIFlavorPack);
}
