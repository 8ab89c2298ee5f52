#include "engine/ui/Button.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/map/screens/BtnActivityController.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/shop/StoreManager.h"
#include "game/shop/UIUtils.Shop.h"
#include "game/shop/screens/BtnFailurePack.h"
#include "game/shop/screens/GemPackBtn.h"
#include "game/shop/screens/StarterPackBtn.h"
#include "game/shop/screens/StoreBtnController.h"
#include "game/ui/sound/AudioManager.h"

void WorldMapUIController::OnClickButtonShop() {
	AudioManager::PlaySoundBtn();
	UIUtils::OpenStoreTab();
}

void WorldMapUIController::UpdateOffers() {
	UpdateShopNotePoint();
	UpdateStarterPack();
	UpdateGemPackBtn();
	ShowBtnFailuePack();
	UpdateBtnStarterPackV2();
	UpdateFlavorPackButton();
	UpdateSpecialOfferButton();
	UpdateSpecialOfferV2Button();
	UpdateNoAdsButton();
}

void WorldMapUIController::UpdateShopNotePoint() {
	btnShop->node->Get<StoreBtnController>()->Refresh();
}

void WorldMapUIController::UpdateStarterPack() {
	starterPackBtn->node->Get<StarterPackBtn>()->Refresh();
}

void WorldMapUIController::UpdateGemPackBtn() {
	gemPackBtn->node->Get<GemPackBtn>()->Refresh();
}

void WorldMapUIController::ShowBtnFailuePack() {
	btnFailurePack->node->Get<BtnFailurePack>()->CheckShowBtn();
}

void WorldMapUIController::UpdateBtnIAPSale() {
	bool isSale = StoreManager::canShowCountDown && GameConfigManager::Instance()->tableGlobal->enable_new_reward_logic != 0;
	btnIapSale->SetState(isSale);
	btnIapSale->SetText(StoreManager::timeCountDownString);
}
