#pragma once

#include "engine/ui/Button.h"

// The small upright bar beside a scroll view. Give it to the view in the template: then each follows the other.
class Scrollbar : public Control, public TakesDrag {
public:
	Listeners<float> onChanged;
	// 0 at the bottom, 1 at the top.
	float GetValue() const { return value; }
	void SetValue(float newValue);
	// Sets the value without raising onChanged.
	void ShowValue(float newValue);
	// The part of its track that the thumb takes.
	float GetSize() const { return size; }
	void SetSize(float newSize);

	void OnPointerDown(const PointerEvent& event) override;
	void OnDrag(const PointerEvent& event) override;

protected:
	void OnCreate() override;
	void OnResize() override;

private:
	void Place();

	float value = 0;
	float size = 0.2f;
	Ref<Node> thumb; // moves in its parent
	float grip = 0;  // where the finger holds the thumb

	COMPONENT(Scrollbar, Control, value, size, thumb)
};
