#pragma once

#include "game/quests/TableHappiness.h"
#include "game/ui/popups/UIPopWindows.h"

class InputField;

// A task of the happiness list that asks for a few words. They are the player's own: nobody keeps them.
class HappinessInputController : public UIPopWindows {
public:
	void Init(const HappinessData& task, Action<> onDone);

protected:
	void OnStart() override;

private:
	void OnValueChanged(const std::string& text);
	void OnValidInputField(const std::string& text);
	void OnClickBtnDone();

	HappinessData data;
	Action<> onDoneCallBack;

	Ref<Text> txtTask;
	Ref<InputField> inputField;
	Ref<Button> btnDone;
	Ref<Node> btnDoneDis; // in its place while there are too few letters
	COMPONENT(HappinessInputController, UIPopWindows, txtTask, inputField, btnDone, btnDoneDis)
};
