#pragma once

#include "engine/core/Component.h"
#include "engine/ui/PointerEvent.h"

// Stands on what lies over the map's pages, such as its buttons: a finger that comes down there turns the pages all the same.
class MapSwipe : public Component, public TakesDrag {
public:
	bool SuitsDrag(Vector2 way) const override;
	void OnBeginDrag(const PointerEvent& event) override { Tell(&TakesDrag::OnBeginDrag, event); }
	void OnDrag(const PointerEvent& event) override { Tell(&TakesDrag::OnDrag, event); }
	void OnEndDrag(const PointerEvent& event) override { Tell(&TakesDrag::OnEndDrag, event); }

private:
	void Tell(void (TakesDrag::*step)(const PointerEvent&), const PointerEvent& event);

	COMPONENT(MapSwipe, Component)
};
