#include "game/shop/screens/BoosterController.h"
#include "game/shop/screens/BuyFeedBackController.h"
#include "game/shop/screens/UIBuyFeedBack.h"

REGISTER(BoosterController)
REGISTER(BuyFeedBackController)
REGISTER(UIBuyFeedBack)

void BoosterController::Init(StoreController*) {}
void BoosterController::InitItem() {}
void BoosterController::ResetScrollView() {}
void BoosterController::UpdateSalesBooster() {}
void BoosterController::BuyBoostTutorial(BOOST_TYPE) {}
void BoosterController::Dispose() {}

bool UIBuyFeedBack::NeedOpenBuyFeedBack() {
	return false;
}
