#pragma once

#include "game/ui/popups/UIPopWindows.h"

class Button;
class InputField;

// The base of popups that send the player's e-mail address to the server. It can be sent as soon as it looks like one.
class EmailAddressPopup : public UIPopWindows {
protected:
	void OnStart() override;
	// As APIGiftCodeSendEmail takes it: 1 for the first address, which may bring a gift.
	virtual int GetResetClaim() const { return 0; }

private:
	void CheckAddress();
	void OnClickBtnContinue();
	void OnAnswer(bool isAnswered, const std::string& message);
	// The server has the address: a popup with thanks takes the place of this one, and calls its onHideCallBack in the end.
	void OnSent();

	Ref<InputField> inputField;
	Ref<Button> btnContinue;
	Ref<Button> btnContinueDis; // in its place while the address can't be sent

	COMPONENT(EmailAddressPopup, UIPopWindows, inputField, btnContinue, btnContinueDis)
};
