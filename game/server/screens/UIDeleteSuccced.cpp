#include "game/server/screens/UIDeleteSuccced.h"

#include "engine/device/App.h"
#include "game/server/APIServerManager.h"

REGISTER(UIDeleteSuccced)

void UIDeleteSuccced::OnCreate() {
	Base::OnCreate();
	btnNewGame->onClick.Add(this, &UIDeleteSuccced::OnClickNewGame);
	btnExit->onClick.Add(this, &UIDeleteSuccced::OnClickExit);
}

// Somebody else may have been signing in just then: what is here now is theirs.
static bool IsNobodyHere() {
	return !APIServerManager::Instance()->HasPlayer();
}

void UIDeleteSuccced::OnClickNewGame() {
	chooseAnAction = true;
	APIServerManager::Instance()->DoLogOut(IsNobodyHere());
}

void UIDeleteSuccced::OnClickExit() {
	Forget();
	App::Quit();
}

void UIDeleteSuccced::Forget() {
	chooseAnAction = true;
	if (IsNobodyHere()) {
		APIServerManager::Instance()->ForgetPlayer();
	}
}

void UIDeleteSuccced::OnAppQuit() {
	if (!chooseAnAction) {
		Forget();
	}
}

// Closed in any other way, it is a new game: what is still in memory would else be stored again.
void UIDeleteSuccced::OnDestroy() {
	if (!chooseAnAction && APIServerManager::IsInstanced() && IsNobodyHere()) {
		OnClickNewGame();
	}
	Base::OnDestroy();
}
