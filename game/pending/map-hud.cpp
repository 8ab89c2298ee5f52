// The features' buttons around the map.

#include "game/map/screens/WorldMapUIController.h"

// --- quests ---

void WorldMapUIController::OnClickButtonAchievement(Action<> onHide) {
	onHide();
}

void WorldMapUIController::OnClickButtonHappiness() {}
void WorldMapUIController::OnClickBtnSpin() {}
void WorldMapUIController::UpdateHappinessButton() {}
void WorldMapUIController::CheckShowBtnSpin() {}
void WorldMapUIController::CheckShowBtnAchievement() {}
void WorldMapUIController::ShowNoteIconAchi() {}
void WorldMapUIController::HideNoteIconAchi() {}

// --- seasons, social, services ---

void WorldMapUIController::OnClickBtnBook() {}
void WorldMapUIController::CheckShowBtnEventCL() {}
void WorldMapUIController::ScaleBtnBook() {}
void WorldMapUIController::OnClickButtonSocial() {}
void WorldMapUIController::OnClickButtonRate(bool) {}
void WorldMapUIController::UpdateMenuNotePoint(int) {}
