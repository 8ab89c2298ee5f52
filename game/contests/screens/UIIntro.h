#pragma once

#include "game/ui/popups/UIPopWindows.h"

namespace EventQM {
	// Tells once that a competition has begun.
	class UIIntro : public UIPopWindows {
	public:
		// Calls next once it is closed, or at once when the player has seen it.
		static void ShowOnce(int event_id, Action<> next);
		void SetTextTimeRemain(int event_id);

	protected:
		void OnStart() override;

	private:
		Ref<Button> btnContinue;
		Ref<Text> txtTimeRemain;

		COMPONENT(UIIntro, UIPopWindows, btnContinue, txtTimeRemain)
	};
}
