#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Everything is won in this restaurant: time to travel.
class UINoLevel : public UIPopWindows {
	Ref<Button> btnNavigation;
	Ref<Button> btnOk;
	COMPONENT(UINoLevel, UIPopWindows, btnNavigation, btnOk)

protected:
	void OnStart() override;

private:
	void OnClickBtnNavi();
};
