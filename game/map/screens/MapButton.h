#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

class Button;
class Text;

// A button of the map whose owner says what it does.
class MapButton : public Component {
public:
	Action<> onClick;
	Ref<Button> button;
	Ref<Text> txtTime;
	Ref<Text> txtSale;

	void OnClickButton() { onClick(); }

	COMPONENT(MapButton, Component, button, txtTime, txtSale)

protected:
	void OnStart() override;
};
