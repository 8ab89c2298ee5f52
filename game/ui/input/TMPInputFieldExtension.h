#pragma once

#include "engine/ui/InputField.h"

// The field that chat messages are typed in.
class TMPInputFieldExtension : public InputField {
	COMPONENT(TMPInputFieldExtension, InputField)
};
