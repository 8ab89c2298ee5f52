#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/shop/screens/BtnNoAds.h"
#include "game/shop/screens/CoinPackBtn.h"
#include "game/shop/screens/UINoAds.h"

REGISTER(UINoAds)
REGISTER(BtnNoAds)
REGISTER(CoinPackBtn)

void UINoAds::Init(POPUP_SHOW_TYPE) {}
void CoinPackBtn::Show() {}

void CoinPackBtn::Hide() {
	node->SetActive(false);
}
