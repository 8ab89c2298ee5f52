#pragma once

#include "engine/ui/Button.h"

// A switch or tick box. Shows the objects of its state and hides those of the other.
class Toggle : public Control, public TakesClick {
public:
	Listeners<bool> onChanged;
	void SetChecked(bool isChecked);
	// The same without raising onChanged.
	void ShowChecked(bool isChecked);

	void OnPointerClick(const PointerEvent& event) override;

protected:
	void OnCreate() override;

private:
	bool checked = false;
	std::vector<Ref<Node>> shownOn;
	std::vector<Ref<Node>> shownOff;

	COMPONENT(Toggle, Control, checked, shownOn, shownOff)
};
