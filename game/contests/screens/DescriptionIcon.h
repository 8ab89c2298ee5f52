#pragma once

#include "engine/core/Component.h"
#include "engine/ui/PointerEvent.h"

class MsgIndicatorController;

// A condition on the goal of a level without end. A touch explains it in a bubble, in place of any other one's.
class DescriptionIcon : public Component, public TakesPress {
public:
	void OnPointerDown(const PointerEvent& event) override;

private:
	Ref<MsgIndicatorController> msgIndicatorCtrl; // made with the first touch
	std::string content;

	COMPONENT(DescriptionIcon, Component, content)
};
