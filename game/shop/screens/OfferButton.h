#pragma once

#include "engine/ui/Text.h"

// The base of the map's buttons for offers that end. The map refreshes them every second.
class OfferButton : public Component {
protected:
	void OnStart() override;
	// Opens the offer.
	virtual void OnClickButton() = 0;
	// It is there while the offer runs, and tells for how long.
	void Show(int secondsLeft);

private:
	void OnClick();

	Ref<Text> txtTime;

	COMPONENT_BASE(OfferButton, Component, txtTime)
};
