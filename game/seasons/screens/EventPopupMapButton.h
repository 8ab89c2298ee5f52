#pragma once

#include "engine/core/Component.h"

struct EventPopupData;

// A button of the map for a popup that the server announces, with the time that is left.
class EventPopupMapButton : public Component {
public:
	void Init(const EventPopupData& data);
	// The button goes for good.
	void HideAndStopCountDown();

	COMPONENT(EventPopupMapButton, Component)
};
