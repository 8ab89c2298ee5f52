#include "game/ui/popups/Toast.h"

#include "engine/device/Device.h"
#include "engine/ui/InputField.h"

REGISTER(QuillBarrow::Toast)

void QuillBarrow::Toast::OnStart() {
	if (!toastString.empty()) {
		showToast();
	}
}

void QuillBarrow::Toast::showToast() {
	Device::ShowToast(toastString);
}

// --- nothing calls these yet ---

void QuillBarrow::Toast::showToastOnUiThread(const std::string& toastString) {
	this->toastString = toastString;
	showToast();
}

void QuillBarrow::Toast::ToAndroidClipBoard(InputField* txtField) {
	input = txtField->GetText();
	Device::SetClipboard(input);
	showToastOnUiThread("Copied to clipboard: " + input);
}
