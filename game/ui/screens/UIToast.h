#pragma once

#include "engine/core/Component.h"

#include <string>

class Animator;
class Text;

// Shows the device's short notices, one in place of the other. Lies above all popups as long as the app runs.
class UIToast : public Component {
public:
	void Show(const std::string& message);

protected:
	void OnCreate() override;

private:
	Ref<Animator> plate;
	Ref<Text> txtMessage;

	COMPONENT(UIToast, Component, plate, txtMessage)
};
