// The features' buttons around the map.

#include "game/map/screens/WorldMapUIController.h"

// --- seasons, social, services ---

void WorldMapUIController::OnClickBtnBook() {}
void WorldMapUIController::CheckShowBtnEventCL() {}
void WorldMapUIController::ScaleBtnBook() {}
void WorldMapUIController::OnClickButtonSocial() {}
void WorldMapUIController::OnClickButtonRate(bool) {}
void WorldMapUIController::UpdateMenuNotePoint(int) {}
