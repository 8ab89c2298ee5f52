#pragma once

#include "engine/ui/Button.h"

// A value that a finger sets along a line, from left to right. The knob and the fill follow it.
class Slider : public Control, public TakesDrag {
public:
	Listeners<float> onChanged;
	float GetValue() const { return value; }
	void SetValue(float newValue);
	// Sets the value without raising onChanged.
	void ShowValue(float newValue);

	bool SuitsDrag(Vector2 way) const override;
	void OnPointerDown(const PointerEvent& event) override;
	void OnDrag(const PointerEvent& event) override;

protected:
	void OnCreate() override;
	void OnResize() override;

private:
	void Follow(const PointerEvent& event);
	void Place();

	float value = 0;
	float minValue = 0;
	float maxValue = 1;
	bool wholeNumbers = false;
	Ref<Node> knob; // moves between the ends of its parent
	Ref<Node> fill; // reaches from the left end of its parent to the knob
	float minFill = 0; // it is never narrower, except at the start of the range

	COMPONENT(Slider, Control, value, minValue, maxValue, wholeNumbers, knob, fill, minFill)
};
