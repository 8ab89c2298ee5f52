#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Asks whether the player really wants to leave an offer, which waits below.
class SpecialOfferMissOut : public UIPopWindows {
public:
	// onYes closes the offer. getSeconds tells how long the offer lasts, if it ends.
	static void Open(Action<> onYes, int (*getSeconds)() = nullptr);

protected:
	void OnStart() override;

private:
	void UpdateCountDownText();
	void OnClickBtnYes();

	Action<> onYesCallBack;
	int (*getSeconds)() = nullptr;
	Ref<Text> txtMsg;
	Ref<Button> btnYes;
	Ref<Button> btnNo;

	COMPONENT(SpecialOfferMissOut, UIPopWindows, txtMsg, btnYes, btnNo)
};
