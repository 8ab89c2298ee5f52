#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/shop/UIUtils.Shop.h"
#include "game/shop/screens/UIFlavorButton.h"
#include "game/shop/screens/UIFlavorPack.h"
#include "game/shop/screens/UISpecialOfferV2.h"

REGISTER(UISpecialOfferV2)
REGISTER(UIFlavorPack)
REGISTER(UIFlavorButton)

void UIUtils::OpenSmallIAP(int, int mapId, Action<>) {
	OpenStoreTab(mapId);
}

void UIFlavorButton::UpdateUi() {
	node->SetActive(false);
}
