#include "game/level/GameplayPopupBaseController.h"

#include "game/level/GameplayManager.h"
#include "game/level/HOLD_REASON.h"

REGISTER(GameplayPopupBaseController)

void GameplayPopupBaseController::UpdateUI() {
	Base::UpdateUI();
	Instance = this;
}

// PopupManager::ClearAllPopWindows destroys popups without closing them. The level must not wait for one that is gone.
void GameplayPopupBaseController::OnDestroy() {
	if (Instance.Get() == this) {
		Gameplay::GameplayManager::Hold(HOLD_REASON::POPUP, false);
	}
	Base::OnDestroy();
}

void GameplayPopupBaseController::Close(Action<> onHideDone) {
	OnHide();
	Instance = nullptr;
	onHideDone();
	Gameplay::GameplayManager::Instance()->OnInactivePopup(this);
}

void GameplayPopupBaseController::OnCloseImmediately(Action<> onHideDone) {
	OnHide();
	Instance = nullptr;
	onHideDone();
}

// --- nothing calls these yet ---

void GameplayPopupBaseController::CloseWithOutUpdateTopBar(Action<> onHideDone) {
	Close(std::move(onHideDone));
}
