#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

class Button;
class Text;

namespace EventSP {
	// The map's button for the card event, with the time left. This component's own object is always there; whenever it appears, it shows or
	// hides the button.
	class SpecialEventController : public Singleton<SpecialEventController> {
	public:
		// Opens the event's table. If the event is done, it opens the letter instead; if the player hasn't come to the event's first level
		// yet, a notice that says so. onHide follows only when the last card was won, after the table and its letter: see UISpecialEvent. Where
		// there is no event, it follows at once.
		void OnClickBtnEvent(Action<> onHide);
		// The event is done: the button leads to the letter.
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
