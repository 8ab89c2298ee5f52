// The features' buttons around the map.

#include "game/map/screens/WorldMapUIController.h"

// --- upgrades ---

void WorldMapUIController::OnClickButtonUpgrade() {}
void WorldMapUIController::UpdateUpgradeRedDot() {}
void WorldMapUIController::ScaleBtnUpgrade() {}

// --- shop, ads ---

void WorldMapUIController::OnClickButtonShop() {}
void WorldMapUIController::UpdateShopNotePoint() {}
void WorldMapUIController::UpdateStarterPack() {}
void WorldMapUIController::UpdateBtnStarterPackV2() {}
void WorldMapUIController::UpdateFlavorPackButton() {}
void WorldMapUIController::UpdateSpecialOfferButton() {}
void WorldMapUIController::UpdateSpecialOfferV2Button() {}
void WorldMapUIController::UpdateGemPackBtn() {}
void WorldMapUIController::UpdateBtnIAPSale() {}
void WorldMapUIController::ShowBtnFailuePack() {}

// --- seasons, social, services ---

void WorldMapUIController::OnClickBtnBook() {}
void WorldMapUIController::CheckShowBtnEventCL() {}
void WorldMapUIController::ScaleBtnBook() {}
void WorldMapUIController::OnClickButtonSocial() {}
void WorldMapUIController::OnClickButtonRate(bool) {}
void WorldMapUIController::UpdateMenuNotePoint(int) {}
