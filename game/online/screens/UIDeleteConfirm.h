#pragma once

#include "engine/ui/InputField.h"
#include "game/ui/popups/UIPopWindows.h"

// The last question before the account is deleted: the player must type a word.
class UIDeleteConfirm : public UIPopWindows {
protected:
	void OnCreate() override;

private:
	void CheckWord(const std::string& word);
	void OnClickDelete();
	void OnFailure(int64_t code);
	static void Finish(const Ref<UIDeleteConfirm>& popup);

	Ref<Button> btnDelete;
	Ref<Button> btnDeleteDis; // its grey twin
	Ref<Button> btnCancel;
	Ref<InputField> input;

	COMPONENT(UIDeleteConfirm, UIPopWindows, btnDelete, btnDeleteDis, btnCancel, input)
};
