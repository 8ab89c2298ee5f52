#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Asks once more before the player is sent to the social network. Nothing opens it yet.
class UILoginAccept : public UIPopWindows {
public:
	void OnClickBtnOutSide() override {}

protected:
	void OnStart() override;

private:
	void OnClickBtnOke();

	Ref<Button> btnOk;

	COMPONENT(UILoginAccept, UIPopWindows, btnOk)
};
