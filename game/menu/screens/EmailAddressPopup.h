#pragma once

#include "game/ui/popups/UIPopWindows.h"

class Button;
class InputField;

// The base of popups that send the player's e-mail address to the server. It can be sent as soon as it looks like one.
class EmailAddressPopup : public UIPopWindows {
protected:
	void OnStart() override;
	// The first address may bring a gift.
	virtual int GetResetClaim() const { return 0; }
	// The server has it: the thanks come, and then whatever the opener wanted to follow.
	virtual void OnSent();

private:
	void CheckAddress();
	void OnClickBtnContinue();
	void OnAnswer(bool isAnswered, const std::string& message);

	Ref<InputField> inputField;
	Ref<Button> btnContinue;
	Ref<Button> btnContinueDis; // in its place until then

	COMPONENT(EmailAddressPopup, UIPopWindows, inputField, btnContinue, btnContinueDis)
};
