#pragma once

#include "game/ui/popups/UIPopWindows.h"

namespace EventQM {
	// Tells once that a competition has begun.
	class UIIntro : public UIPopWindows {
	public:
		static void Open(int event_id, Action<> onHide);
		void SetTextTimeRemain(int event_id);

	protected:
		void OnStart() override;

	private:
		Ref<Button> btnContinue;
		Ref<Text> txtTimeRemain;

		COMPONENT(UIIntro, UIPopWindows, btnContinue, txtTimeRemain)
	};
}
