#include "engine/ui/Button.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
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

// What the feature has put beside the button; a map may leave buttons out.
template <class Part>
static void Refresh(const Button* button) {
	if (Part* part = button ? button->node->Get<Part>() : nullptr) {
		part->Refresh();
	}
}

void WorldMapUIController::UpdateShopNotePoint() {
	Refresh<StoreBtnController>(btnShop);
}

void WorldMapUIController::UpdateStarterPack() {
	Refresh<StarterPackBtn>(starterPackBtn);
}

void WorldMapUIController::UpdateGemPackBtn() {
	Refresh<GemPackBtn>(gemPackBtn);
}

void WorldMapUIController::ShowBtnFailuePack() {
	Refresh<BtnFailurePack>(btnFailurePack);
}

void WorldMapUIController::UpdateSpecialOfferButton() {
	Refresh<SpecialOfferButton>(specialOfferButton);
}

void WorldMapUIController::UpdateFlavorPackButton() {
	Refresh<UIFlavorButton>(uiFlavorButton);
}

void WorldMapUIController::UpdateNoAdsButton() {
	Refresh<BtnNoAds>(btnNoAds);
}

void WorldMapUIController::UpdateBtnIAPSale() {
	bool isSale = StoreManager::canShowCountDown && GameConfigManager::GetGlobal().enable_new_reward_logic != 0;
	btnIapSale->SetState(isSale);
	btnIapSale->SetText(StoreManager::timeCountDownString);
}
