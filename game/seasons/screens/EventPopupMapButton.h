#pragma once

#include "engine/core/Component.h"
#include "game/seasons/EventPopupData.h"

class Button;
class Text;

// A button of the map for a popup that the server announces, with the time that is left. It opens the popup again.
class EventPopupMapButton : public Component {
public:
	void Init(const EventPopupData& popup);
	// The player has spent as much, and bought as often, as the popup asks for.
	bool IsForBuyer() const;
	// The button goes for good.
	void HideAndStopCountDown();

protected:
	void OnStart() override;

private:
	void OnClickButton();
	Routine CountDown(EventPopupCondition condition);

	EventPopupData data;
	Ref<Button> button;
	Ref<Text> txtTimer;

	COMPONENT(EventPopupMapButton, Component, button, txtTimer)
};
