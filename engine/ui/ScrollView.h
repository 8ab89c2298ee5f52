#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/core/Node.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Scrollbar.h"

#include <vector>

// Moves its content under a finger or the mouse wheel. Its own rectangle is the window; put a RectMask beside it.
// The content is one child, usually hung on the top edge or the left one, with a layout and a size fitter.
class ScrollView : public Component, public TakesDrag, public TakesWheel {
public:
	Listeners<> onScroll; // the content moved
	Listeners<const PointerEvent&> onBeginDrag;
	Listeners<const PointerEvent&> onDrag;
	Listeners<const PointerEvent&> onEndDrag;

	Node* GetContent() const { return content; }
	void SetContent(Node* newContent) { content = newContent; }
	Vector2 GetViewportSize() const;

	// How far it is scrolled: (0, 0) shows the lower left corner of the content, (1, 1) the upper right one.
	Vector2 GetNormalizedPosition() const;
	void SetNormalizedPosition(Vector2 position);
	float GetHorizontalPosition() const { return GetNormalizedPosition().x; }
	void SetHorizontalPosition(float position);
	float GetVerticalPosition() const { return GetNormalizedPosition().y; }
	void SetVerticalPosition(float position);
	// Moves it as little as needed for the object to be seen whole.
	void Show(Node* item);

	// Units for each second of real time.
	Vector2 GetVelocity() const { return velocity; }
	void SetVelocity(Vector2 newVelocity) { velocity = newVelocity; }
	virtual void Stop() { velocity = {}; }
	// A led view lets somebody else move its content, except while a finger drags it.
	void SetLed(bool isOn) { isLed = isOn; }
	// Shuts that much of the content at its lower left and its upper right: a finger can pull it into sight, but it glides back, as
	// at the content's ends.
	void SetShut(Vector2 newLow, Vector2 newHigh) { shutLow = newLow, shutHigh = newHigh; }

	bool IsHorizontal() const { return horizontal; }
	bool IsVertical() const { return vertical; }
	void SetDirections(bool isHorizontal, bool isVertical);

	// One step of a way that starts with a speed and ends at rest, without swinging. A greater pull is quicker.
	static float Spring(float way, float& speed, float seconds, float pull);

	bool SuitsDrag(Vector2 way) const override;
	void OnPrepareDrag(const PointerEvent& event) override;
	void OnBeginDrag(const PointerEvent& event) override;
	void OnDrag(const PointerEvent& event) override;
	void OnEndDrag(const PointerEvent& event) override;
	void OnWheel(const PointerEvent& event) override;

protected:
	void OnCreate() override;
	void OnUpdate() override;
	void OnDisable() override;
	// How far the content must go back from beyond its ends, once it has made this move.
	Vector2 GetReturn(Vector2 move = {}) const;
	// Moves the content. A finger that drags it goes on from there.
	void MoveContent(Vector2 move);
	// The content was moved by this view.
	virtual void OnMoved() {}
	// Moves the content on in each frame in which no finger drags it.
	virtual void Glide(float seconds);
	// The part of the content that is to be seen, from the window's pivot.
	Rect GetContentRect() const;
	const Node* GetWindow() const;

	static constexpr float deceleration = 0.135f; // the part of its speed that is left after a second
	Ref<Node> content;
	bool horizontal = false;
	bool vertical = true;
	Ref<Scrollbar> verticalScrollbar;

	COMPONENT(ScrollView, Component, content, horizontal, vertical, verticalScrollbar)

private:
	Vector2 Mask(Vector2 move) const { return {horizontal ? move.x : 0, vertical ? move.y : 0}; }
	void Put(Vector2 position);
	void Trace(double time);
	void MeasureSpeed();
	void ShowBar();

	bool isDragging = false;
	bool isLed = false;
	int finger = 0;
	Vector2 shutLow;
	Vector2 shutHigh;
	Vector2 velocity;
	Vector2 dragStart;    // of the finger, in the window's units
	Vector2 contentStart;
	Vector2 lastPosition; // of the content, in the last frame
	// Where the content was during the last moments of a drag.
	struct Moment {
		double time;
		Vector2 position;
	};
	std::vector<Moment> trace;
};
