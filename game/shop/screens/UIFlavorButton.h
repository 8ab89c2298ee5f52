#pragma once

#include "engine/core/Component.h"

class Button;
class Text;

// The map's button for the flavour pack, with its countdown.
class UIFlavorButton : public Component {
public:
	// Shows it while the pack is there.
	void UpdateUi();

private:
	Ref<Button> button;
	Ref<Text> txtTime;

	COMPONENT(UIFlavorButton, Component, button, txtTime)
};
