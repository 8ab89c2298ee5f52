#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/shop/CoinPackManager.h"
#include "game/shop/GemSpecialOfferManager.h"
#include "game/shop/screens/BtnNoAds.h"
#include "game/shop/screens/CoinPackBtn.h"
#include "game/shop/screens/UINoAds.h"

REGISTER(UINoAds)
REGISTER(BtnNoAds)
REGISTER(CoinPackBtn)

bool UINoAds::CanShowUINoAds() {
	return false;
}

void UINoAds::Init(POPUP_SHOW_TYPE) {}
void CoinPackBtn::Show() {}

void CoinPackBtn::Hide() {
	node->SetActive(false);
}

void CoinPackManager::Reset(int) {}

Action<> GemSpecialOfferManager::CanAutoPopup(Action<> nextAction) {
	return nextAction;
}
