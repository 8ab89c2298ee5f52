#include "game/shop/screens/BundleController.h"
#include "game/shop/screens/IAPController.h"
#include "game/shop/screens/IAPItem.h"
#include "game/shop/screens/StoreController.h"

REGISTER(IAPItem)
REGISTER(IAPController)
REGISTER(BundleController)

void IAPItem::Init(const IAPItemCfg*, StoreController*) {}
void IAPItem::UpdateUI() {}
void IAPItem::SetDelayShow() {}
void IAPItem::DelayHide() {}
void IAPItem::IsViewMore(bool) {}
void IAPItem::IsViewMoreOfferWall() {}
void IAPItem::OnClickBtnMore() {}
void IAPItem::OnClickBuyBtn() {}
void IAPItem::OnStart() {}
void IAPItem::OnEnable() {}
void IAPItem::ShowHearts(const std::vector<GameRewardItem>&) {}

void IAPController::Init(StoreController*) {}
void IAPController::InitItem() {}
void IAPController::Dispose() {}

void BundleController::Init(StoreController*, bool) {}
void BundleController::OnShowMore() {}
void BundleController::ResetScroll() {}
void BundleController::Dispose() {}
