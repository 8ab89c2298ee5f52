#pragma once

#include "game/ui/popups/UIPopWindows.h"

class Text;

// Does the player like the game? Who does is led to the store's stars, everybody else to the people who can make it better. It
// comes after UIRate, and then again after ever more won levels.
class UIRateNew : public UIPopWindows {
public:
	void OnShow() override;
	void OnClickBtnOutSide() override {} // it wants an answer

protected:
	void OnEnable() override;
	void OnStart() override;

private:
	void OnClickBtnRate();
	void OnClickBtnRateNormal();

	Ref<Button> btnRate; // yes
	Ref<Button> btnRateNormal;
	Ref<Text> txtText;

	COMPONENT(UIRateNew, UIPopWindows, btnRate, btnRateNormal, txtText)
};
