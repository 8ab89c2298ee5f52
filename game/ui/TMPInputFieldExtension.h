#pragma once

#include "engine/ui/InputField.h"

// The field that chat messages are typed in.
class TMPInputFieldExtension : public InputField {
public:
	Action<> onDoneAction; // kept for the chat's own use

	COMPONENT(TMPInputFieldExtension, InputField)
};
