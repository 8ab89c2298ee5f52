#include "game/quests/screens/HappinessInputController.h"

#include "engine/ui/InputField.h"
#include "engine/values/Strings.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(HappinessInputController)

void HappinessInputController::Init(const HappinessData& task, Action<> onDone) {
	data = task;
	onDoneCallBack = std::move(onDone);
	I18nExtension::SetTextI18n(txtTask, "Happiness/content_" + std::to_string(task.id));
}

void HappinessInputController::OnStart() {
	Base::OnStart();
	btnDone->onClick.Add(this, &HappinessInputController::OnClickBtnDone);
	inputField->onChanged.Add(this, &HappinessInputController::OnValueChanged);
	OnValueChanged(inputField->GetText());
}

void HappinessInputController::OnValueChanged(const std::string& text) {
	OnValidInputField(text);
	bool isEnough = int(Strings::ToUtf32(inputField->GetText()).size()) >= data.min_input_lenght;
	btnDone->node->SetActive(isEnough);
	btnDoneDis->SetActive(!isEnough);
}

// Letters, digits and white space only.
void HappinessInputController::OnValidInputField(const std::string& text) {
	std::u32string valid = Strings::ToUtf32(text);
	std::erase_if(valid, [](char32_t letter) { return !Strings::IsLetter(letter) && !Strings::IsDigit(letter) && !Strings::IsWhiteSpace(letter); });
	inputField->SetText(Strings::ToUtf8(valid));
}

void HappinessInputController::OnClickBtnDone() {
	onDoneCallBack();
	OnClickBtnClose();
}
