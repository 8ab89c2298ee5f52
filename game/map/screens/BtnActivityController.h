#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

class Button;
class Text;

// A button of the map for an offer that ends: it tells the time that is left.
class BtnActivityController : public Component {
public:
	void SetText(const std::string& text);
	// Sets what a tap does.
	void OnClickEvent(Action<> action);
	// Shows or hides it.
	void SetState(bool active);

private:
	Ref<Text> txtTimer;
	Ref<Button> btnClick;

	COMPONENT(BtnActivityController, Component, txtTimer, btnClick)
};
