#pragma once

#include "engine/ui/Image.h"
#include "game/ui/popups/UIPopWindows.h"

// "Time up!" over the darkened level. It goes by itself.
class UITimeUp : public UIPopWindows {
public:
	Action<> customCallBack; // when it is over

	void OnShow() override;
	void OnClickBtnOutSide() override {}

protected:
	float FadeBlur() const override { return 0.55f; }
	void OnFadeBlurShow() override {}

private:
	Ref<Image> imgTimeText;
	Ref<Image> imgUpText;
	float timeTextPosStart = -1000;
	float timeTextPosEnd = -120;
	float upTextPosStart = 1000;
	float upTextPosEnd = 120;

	COMPONENT(UITimeUp, UIPopWindows, imgTimeText, imgUpText, timeTextPosStart, timeTextPosEnd, upTextPosStart, upTextPosEnd)
};
