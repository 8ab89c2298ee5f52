#pragma once

#include "game/ui/popups/UIPopWindows.h"

// The account is gone. The player begins anew or leaves; nothing of the old progress stays on this device either.
class UIDeleteSuccced : public UIPopWindows {
public:
	void OnClickBtnOutSide() override {}

protected:
	void OnCreate() override;
	void OnDestroy() override;
	void OnAppQuit() override;

private:
	void OnClickNewGame();
	void OnClickExit();
	void Forget();

	bool chooseAnAction = false;
	Ref<Button> btnNewGame;
	Ref<Button> btnExit;

	COMPONENT(UIDeleteSuccced, UIPopWindows, btnNewGame, btnExit)
};
