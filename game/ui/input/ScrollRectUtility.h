#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/ui/PointerEvent.h"

// Tells what a finger does on the scrolling list beside it.
class ScrollRectUtility : public Component, public TakesPress, public TakesDrag {
public:
	Action<> onPointerDownCallBack;
	Action<> onBeginDragCallBack;
	Action<> onDragCallBack;
	Action<> onEndDragCallBack;

	// Only drags that the list takes itself.
	bool SuitsDrag(Vector2 way) const override;
	void OnPointerDown(const PointerEvent&) override { onPointerDownCallBack(); }
	void OnBeginDrag(const PointerEvent&) override { onBeginDragCallBack(); }
	void OnDrag(const PointerEvent&) override { onDragCallBack(); }
	void OnEndDrag(const PointerEvent&) override { onEndDragCallBack(); }

	COMPONENT(ScrollRectUtility, Component)
};
