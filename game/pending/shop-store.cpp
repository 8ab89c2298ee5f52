#include "engine/drawing/Sprite.h"
#include "engine/ui/Image.h"
#include "game/shop/screens/BoosterController.h"
#include "game/shop/screens/BundleController.h"
#include "game/shop/screens/IAPController.h"
#include "game/shop/screens/PurchaseUnicornController.h"
#include "game/shop/screens/StoreBtnController.h"
#include "game/shop/screens/StoreController.h"
#include "game/ui/popups/UIHelper.h"

REGISTER(StoreBtn)
REGISTER(StoreController)
REGISTER(StoreBtnController)
REGISTER(PurchaseUnicornController)

StoreController* StoreController::Instance() {
	return nullptr;
}

void StoreController::OpenStoreTab(STORE_TYPE, bool) {}
void StoreController::BuyProduct(Node*, const GameRewards&, const AnalyticDatas&) {}
void StoreController::BuyBoostTutorial(BOOST_TYPE) {}
void StoreController::ShowOfferWallInfor() {}
void StoreController::HideOfferWallInfor() {}

Sprite* StoreController::GetSprite(const std::string&) {
	return nullptr;
}

Sprite* StoreController::GetStoreSprite(const std::string&) {
	return nullptr;
}

void StoreBtnController::SetRedDot(bool) {}
void StoreBtnController::HideNote() {}

Action<> PurchaseUnicornController::CheckShowUnicornPopup(Action<> nextAction) {
	return nextAction;
}
