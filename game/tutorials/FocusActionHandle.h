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
	float timeBetweenTaps = 0.25f; // at most, for two taps to count as one double tap where a single one does something, too
	double firstTapTime = NEVER; // in real time
	Vector3 firstTapPlace;
	bool isFirstIdle = false; // it did nothing, and waits for the second one

	COMPONENT(FocusActionHandle, Component, focusIndex, timeBetweenTaps)
};
