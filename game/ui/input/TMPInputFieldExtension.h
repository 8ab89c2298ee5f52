#pragma once

#include "engine/ui/InputField.h"

// The field that chat messages are typed in.
class TMPInputFieldExtension : public InputField {
	COMPONENT(TMPInputFieldExtension, InputField)

	// --- nothing calls these yet ---
public:
	// What the device's keyboard writes into while it is open for this field: the field itself. Null when it isn't.
	InputField* GetTouchScreenKeyboard() { return IsFocused() ? this : nullptr; }
};
