#include "game/server/screens/UILoginAccept.h"

#include "game/server/APIServerManager.h"
#include "game/server/screens/ConnectPopup.h"

REGISTER(UILoginAccept)

void UILoginAccept::OnStart() {
	Base::OnStart();
	btnOk->onClick.Add(this, &UILoginAccept::OnClickBtnOke);
}

void UILoginAccept::OnClickBtnOke() {
	if (ConnectPopup::CheckInternet()) {
		OnClickBtnClose();
		APIServerManager::Instance()->LoginByFacebook();
	}
}
