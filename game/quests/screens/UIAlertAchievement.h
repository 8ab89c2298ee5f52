#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Tells that an achievement can be claimed, for a moment.
class UIAlertAchievement : public UIPopWindows {
public:
	void OnShow() override;
	void OnClickBtnClose() override;
	void OnClickBtnOutSide() override;

protected:
	void OnStart() override;
	float FadeBlur() const override { return 0; }

private:
	void OnSetUI();
	void OnClickButtonAlert();
	void OnTimeOver();

	Ref<Button> btnAlert;
	Ref<Text> txtContent;
	Tween timer;
	COMPONENT(UIAlertAchievement, UIPopWindows, btnAlert, txtContent)
};
