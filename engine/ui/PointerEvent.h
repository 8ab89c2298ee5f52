#pragma once

#include "engine/core/Ref.h"
#include "engine/values/Vector.h"

class Node;

// What a finger (or the mouse) did. Positions are points of the screen, see UICamera.
struct PointerEvent {
	int finger = 0;
	Vector2 position;
	Vector2 pressPosition; // where it came down
	Vector2 dragPosition;  // where the drag began, after the first slip: what is dragged follows the finger from there
	Vector2 delta;         // since its last event
	Vector2 wheel;         // turns of the mouse wheel
	bool isDragging = false;
	Ref<Node> target;      // the topmost thing that was touched
};

// A component that takes touches derives one or more of these as well:
//
//	class FocusRing : public Component, public TakesPress {
//		void OnPointerDown(const PointerEvent& event) override;
//
// An event goes to the topmost tappable graphic's node or the nearest one above it that takes that kind of event, and there to
// every component that does. A press and its release go to the same node, as do all events of one drag.

class TakesPress {
public:
	virtual ~TakesPress() = default;
	virtual bool WantsPress() const { return true; }
	virtual void OnPointerDown(const PointerEvent&) {}
	virtual void OnPointerUp(const PointerEvent&) {}
};

// A finger that came down and up on it, without dragging anything in between.
class TakesClick {
public:
	virtual ~TakesClick() = default;
	virtual bool WantsClick() const { return true; }
	virtual void OnPointerClick(const PointerEvent& event) = 0;
};

class TakesDrag {
public:
	virtual ~TakesDrag() = default;
	virtual bool WantsDrag() const { return true; }
	// Whether it can be dragged in this direction. Otherwise the next one above that can gets the drag.
	virtual bool SuitsDrag(Vector2) const { return true; }
	// A finger came down that may begin to drag.
	virtual void OnPrepareDrag(const PointerEvent&) {}
	virtual void OnBeginDrag(const PointerEvent&) {}
	virtual void OnDrag(const PointerEvent&) {}
	virtual void OnEndDrag(const PointerEvent&) {}
};

// A finger that comes onto it or leaves it while it is down; a mouse also without a press.
class TakesHover {
public:
	virtual ~TakesHover() = default;
	virtual bool WantsHover() const { return true; }
	virtual void OnPointerEnter(const PointerEvent&) {}
	virtual void OnPointerExit(const PointerEvent&) {}
};

class TakesWheel {
public:
	virtual ~TakesWheel() = default;
	virtual void OnWheel(const PointerEvent& event) = 0;
};
