#include "game/results/GameplayPopupBaseController.h"

#include "game/economy/UITopbarManager.h"
#include "game/level/GameplayManager.h"

REGISTER(GameplayPopupBaseController)

void GameplayPopupBaseController::UpdateUI() {
	Base::UpdateUI();
	Instance = this;
}

void GameplayPopupBaseController::Close(Action<> onHideDone) {
	UITopbarManager::UpdateTopBarState();
	CloseWithOutUpdateTopBar(onHideDone);
}

void GameplayPopupBaseController::CloseWithOutUpdateTopBar(Action<> onHideDone) {
	OnHide();
	Instance = nullptr;
	onHideDone();
	Gameplay::GameplayManager::Instance()->OnInactivePopup(this);
}

void GameplayPopupBaseController::OnCloseImmediately(Action<> onHideDone) {
	UITopbarManager::UpdateTopBarState();
	OnHide();
	Instance = nullptr;
	onHideDone();
}
