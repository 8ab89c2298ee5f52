#include "game/shop/screens/UINewRewardIAP.h"

#include "game/ui/ways/UIUtils.Shop.h"

#include <utility>

REGISTER(UINewRewardIAP)

void UINewRewardIAP::OnStart() {
	btnShop->onClick.Add(this, &UINewRewardIAP::OnClickBtnShop);
}

// Who waits for this popup goes on when the shop closes.
void UINewRewardIAP::OnClickBtnShop() {
	UIUtils::OpenStoreTab(-1, STORE_TYPE::BUNDLE, std::exchange(onHideCallBack, {}));
	OnClickBtnClose();
}
