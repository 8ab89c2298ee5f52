#pragma once

#include "game/ui/popups/UIPopWindows.h"

class InputField;
class Text;

// Signs the player up for news by e-mail, the first time with a gift. Nothing leads there at present.
class UIEmail : public UIPopWindows {
protected:
	void OnStart() override;
	void UpdateUI() override { ShowReward(); }

private:
	void ShowReward();
	void OnValidInputField();
	void OnJoinNewsletterClick();
	// What is missing, as a text key; empty: nothing.
	std::string FindInputError() const;
	void AddReward();

	int inputFieldFirstNameLimit = 20;
	Ref<InputField> inputFieldFirstName;
	Ref<InputField> inputFieldEmail;
	Ref<Node> objReward;
	Ref<Text> txtRewardNumber;
	Ref<Button> btnJoinNewsletter;

	COMPONENT(UIEmail, UIPopWindows, inputFieldFirstNameLimit, inputFieldFirstName, inputFieldEmail, objReward, txtRewardNumber, btnJoinNewsletter)
};
