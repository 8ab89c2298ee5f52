#pragma once

#include "game/ui/popups/UIPopWindows.h"

namespace EventSP {
	// The letter at the card event's end. The party's music plays while it is read.
	class UILetter : public UIPopWindows {
	public:
		void OnShow() override;
		void OnClickBtnClose() override;

		// The party's music ends, and the map's goes on.
		static void ResumeMusicMap();

		COMPONENT(UILetter, UIPopWindows)
	};
}
