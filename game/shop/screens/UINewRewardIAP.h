#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Announces the shop's sale, once.
class UINewRewardIAP : public UIPopWindows {
protected:
	void OnStart() override;

private:
	void OnClickBtnShop();

	Ref<Button> btnShop;

	COMPONENT(UINewRewardIAP, UIPopWindows, btnShop)
};
