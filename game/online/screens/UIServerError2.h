#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Tells that the game server has a problem, and leads to the people who can help.
class UIServerError2 : public UIPopWindows {
protected:
	void OnCreate() override;

private:
	void OnClickSupport();

	Ref<Button> btnOk;
	Ref<Button> btnSupport;

	COMPONENT(UIServerError2, UIPopWindows, btnOk, btnSupport)
};
