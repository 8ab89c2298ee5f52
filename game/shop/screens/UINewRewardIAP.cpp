#include "game/shop/screens/UINewRewardIAP.h"

#include "game/ui/ways/UIUtils.Shop.h"

#include <utility>

REGISTER(UINewRewardIAP)

void UINewRewardIAP::OnStart() {
	btnShop->onClick.Add(this, &UINewRewardIAP::OnClickBtnShop);
}

// What would follow this popup follows the shop instead.
void UINewRewardIAP::OnClickBtnShop() {
	UIUtils::OpenStoreTab(-1, STORE_TYPE::BUNDLE, std::exchange(onHideCallBack, {}));
	OnClickBtnClose();
}
