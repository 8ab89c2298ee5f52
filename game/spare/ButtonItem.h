#pragma once

#include "engine/core/Component.h"

class Text;

// Switches the shadows of a button's text on and off, so that it looks ready or not.
class ButtonItem : public Component {
public:
	void Enable() { SetShadows(true); }
	void Disable() { SetShadows(false); }

private:
	void SetShadows(bool isOn);

	Ref<Text> textComponent;

	COMPONENT(ButtonItem, Component, textComponent)
};
