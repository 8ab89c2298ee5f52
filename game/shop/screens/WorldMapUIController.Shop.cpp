#include "engine/ui/Button.h"
#include "game/map/screens/BtnActivityController.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/shop/StoreManager.h"
#include "game/shop/screens/BtnFailurePack.h"
#include "game/shop/screens/BtnNoAds.h"
#include "game/shop/screens/GemPackBtn.h"
#include "game/shop/screens/SpecialOfferButton.h"
#include "game/shop/screens/StarterPackBtn.h"
#include "game/shop/screens/StoreBtnController.h"
#include "game/shop/screens/UIFlavorButton.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/ways/UIUtils.Shop.h"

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
	btnFailurePack->node->Get<BtnFailurePack>()->Refresh();
}

void WorldMapUIController::UpdateSpecialOfferButton() {
	specialOfferButton->node->Get<SpecialOfferButton>()->Refresh();
}

void WorldMapUIController::UpdateFlavorPackButton() {
	uiFlavorButton->node->Get<UIFlavorButton>()->Refresh();
}

void WorldMapUIController::UpdateNoAdsButton() {
	btnNoAds->node->Get<BtnNoAds>()->Refresh();
}

void WorldMapUIController::UpdateBtnIAPSale() {
	btnIapSale->SetState(StoreManager::IsTimeShown());
	btnIapSale->SetText(StoreManager::timeCountDownString);
}
