#pragma once

#include "game/ui/popups/UIPopWindows.h"

class DropDown;
class InputField;

// Asks why the player chose a pack. UIUtils::AskBuyer opens it.
class UIBuyFeedBack : public UIPopWindows {
public:
	// The settings want it after every pack.
	static bool NeedOpenBuyFeedBack();

protected:
	void OnStart() override;

private:
	void OnChosen(int answer);
	void OnClickBtnOk();
	void OnThanked();

	Ref<DropDown> feedBackDropDown;
	Ref<InputField> inputField; // in place of the last answer
	Ref<Button> btnOk;
	int currentSelectIdx = 0;

	COMPONENT(UIBuyFeedBack, UIPopWindows, feedBackDropDown, inputField, btnOk)
};
