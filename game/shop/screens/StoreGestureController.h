#pragma once

#include "engine/core/Component.h"
#include "engine/ui/PointerEvent.h"

// Turns the shop to its next tab when a finger is drawn across it, wherever no list scrolls.
class StoreGestureController : public Component, public TakesDrag {
public:
	void OnEndDrag(const PointerEvent& event) override;

	COMPONENT(StoreGestureController, Component)
};
