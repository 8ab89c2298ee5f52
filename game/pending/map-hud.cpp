// The features' buttons around the map.

#include "game/map/screens/WorldMapUIController.h"

// --- upgrades ---

void WorldMapUIController::OnClickButtonUpgrade() {}
void WorldMapUIController::UpdateUpgradeRedDot() {}
void WorldMapUIController::ScaleBtnUpgrade() {}

// --- seasons, social, services ---

void WorldMapUIController::OnClickBtnBook() {}
void WorldMapUIController::CheckShowBtnEventCL() {}
void WorldMapUIController::ScaleBtnBook() {}
void WorldMapUIController::OnClickButtonSocial() {}
void WorldMapUIController::OnClickButtonRate(bool) {}
void WorldMapUIController::UpdateMenuNotePoint(int) {}
