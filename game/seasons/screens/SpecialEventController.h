#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

class Button;
class Text;

namespace EventSP {
	// The map's button for the card event, with the time left. It stands on an object that is always there, and decides when
	// that appears whether the button does.
	class SpecialEventController : public Singleton<SpecialEventController> {
	public:
		// Opens the event; once it is done its letter; and before the player has got that far what is missing. onHide follows
		// the event's screen.
		void OnClickBtnEvent(Action<> onHide);
		// The letter can be opened.
		void ShowCompleteUi();
		void ShowEvent();
		void HideEvent();

	protected:
		void OnEnable() override;
		void OnStart() override;
		void OnDisable() override;

	private:
		void ShowUnlockLevel();
		void OnClick() { OnClickBtnEvent({}); }

		RoutineHandle countdown;
		Ref<Button> btnEvent;
		Ref<Text> txtTime;

		COMPONENT(SpecialEventController, Singleton<SpecialEventController>, btnEvent, txtTime)
	};

	// Keeps the text up to date with the event's time.
	Routine CountDownEvent(Ref<Text> text);
}
