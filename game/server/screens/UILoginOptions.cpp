#include "game/server/screens/UILoginOptions.h"

#include "game/server/APIServerManager.h"
#include "game/server/screens/UIRecomentLogin.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

REGISTER(UILoginOptions)

void UILoginOptions::OnStart() {
	Base::OnStart();
	txtNum->SetText(GetReward());
	btnApple->onClick.Add(this, &UILoginOptions::OnClickBtnApple);
	btnFaceBook->onClick.Add(this, &UILoginOptions::OnClickBtnFaceBook);
}

void UILoginOptions::OnClickBtnApple() {
	if (CheckInternet()) {
		APIServerManager::Instance()->LoginByApple();
	}
}

void UILoginOptions::OnClickBtnFaceBook() {
	PopupManager::OpenPopupWindows(UIConstants::UIRecomentLogin, {.onLoaded = [](UIPopWindows* popup) {
		if (auto* offer = dynamic_cast<UIRecomentLogin*>(popup)) {
			offer->SetHideWhenClickBtn();
		}
	}});
}

void UILoginOptions::OnClickBtnClose() {
	Base::OnClickBtnClose();
	nextAction();
}
