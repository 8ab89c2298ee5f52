#pragma once

#include "engine/ui/Text.h"

// The parts of the map's button to the happiness list.
class HappinessButton : public Component {
public:
	void UpdateTimer();

private:
	void ShowTimer();

	RoutineHandle timer;
	Ref<Node> timerRoot; // shown while a task runs
	Ref<Text> txtTimer;
	Ref<Node> iconNote; // a task can be collected
	COMPONENT(HappinessButton, Component, timerRoot, txtTimer, iconNote)
};
