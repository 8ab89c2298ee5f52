#pragma once

#include "engine/core/Component.h"

// Gives the label beside it the look of a title: brown letters on two light shadows.
class TextTitleStyleEditor : public Component {
public:
	void TextHeader();

	COMPONENT(TextTitleStyleEditor, Component)
	OPERATIONS(TextHeader)
};
