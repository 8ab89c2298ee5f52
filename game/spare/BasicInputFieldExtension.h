#pragma once

#include "engine/ui/InputField.h"

// A field whose text is replaced by what is typed first: names, the message of an invitation.
class BasicInputFieldExtension : public InputField {
public:
	void SelectAllText() { SelectAll(); }

	COMPONENT(BasicInputFieldExtension, InputField)
};
