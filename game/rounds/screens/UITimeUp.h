#pragma once

#include "game/ui/popups/UIPopWindows.h"

// "Time up!" over the darkened level. It goes by itself.
class UITimeUp : public UIPopWindows {
public:
	Action<> customCallBack; // when it is over; nobody sets it yet

	void OnShow() override;
	void OnClickBtnOutSide() override {}

protected:
	float FadeBlur() const override { return 0.55f; }
	void OnFadeBlurShow() override {}

	COMPONENT(UITimeUp, UIPopWindows)
};
