#include "engine/ui/Toggle.h"

REGISTER(Toggle)

void Toggle::OnCreate() {
	ShowChecked(checked);
}

void Toggle::SetChecked(bool isChecked) {
	if (checked != isChecked) {
		ShowChecked(isChecked);
		onChanged.Raise(isChecked);
	}
}

void Toggle::ShowChecked(bool isChecked) {
	checked = isChecked;
	for (const auto& object : shownOn) {
		if (object) {
			object->SetActive(checked);
		}
	}
	for (const auto& object : shownOff) {
		if (object) {
			object->SetActive(!checked);
		}
	}
}

void Toggle::OnPointerClick(const PointerEvent&) {
	if (CanInteract()) {
		SetChecked(!checked);
	}
}
