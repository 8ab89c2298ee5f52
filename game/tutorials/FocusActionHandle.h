#pragma once

#include "engine/core/Component.h"
#include "engine/ui/PointerEvent.h"

// Takes the taps on a hole of UIFocusHelper, and tells one from two.
class FocusActionHandle : public Component, public TakesPress {
public:
	void OnPointerDown(const PointerEvent& eventData) override;
	void SingleTap();
	void DoubleTap();

private:
	static constexpr double NEVER = -100;

	int focusIndex = 0; // of the hole
	float timeBetweenTaps = 0.25f; // the longest between both taps of a double one, where a single tap does something, too
	double firstTapTime = NEVER; // in real time
	Vector3 firstTapPlace;
	bool isFirstIdle = false; // the first tap did nothing: the second one may take its time

	COMPONENT(FocusActionHandle, Component, focusIndex, timeBetweenTaps)
};
