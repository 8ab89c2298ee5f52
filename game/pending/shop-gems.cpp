#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/shop/FlavorPackManager.h"
#include "game/shop/SpecialOfferManagerV2.h"
#include "game/shop/UIUtils.Shop.h"
#include "game/shop/screens/UIFlavorButton.h"
#include "game/shop/screens/UIFlavorPack.h"
#include "game/shop/screens/UISpecialOfferV2.h"

REGISTER(UISpecialOfferV2)
REGISTER(UIFlavorPack)
REGISTER(UIFlavorButton)

void UIUtils::OpenSmallIAP(int, int, Action<>) {
	VisitShopNotice([] {});
}

void UIFlavorButton::UpdateUi() {
	node->SetActive(false);
}

Action<> FlavorPackManager::CanAutoPopup(Action<> nextAction) {
	return nextAction;
}

bool SpecialOfferManagerV2::CanShowBtn(int&) {
	return false;
}

Action<> SpecialOfferManagerV2::CanAutoPopup(Action<> nextAction) {
	return nextAction;
}

void SpecialOfferManagerV2::SetLastTimeActive() {}
void SpecialOfferManagerV2::ParseLastTimeActive() {}
void SpecialOfferManagerV2::ResetParseLastTimeActive() {}
void SpecialOfferManagerV2::CheckPushNotification() {}
