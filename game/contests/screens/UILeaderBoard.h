#pragma once

#include "game/ui/popups/UIPopWindows.h"

namespace EventQM {
	// The ranked lists of a competition: that of APIManager::currentEventId.
	class UILeaderBoard : public UIPopWindows {
	public:
		// The gift of a competition that is over is being handed out: the window can't be closed until that has ended.
		bool isShowAnim = false;

		// Show one of the lists. eventId is -1, or the competition that is over, whose gift is then handed out; force shows it
		// although that has begun.
		void OnClickBtnLeader(int eventId, bool force);
		void OnClickBtnChampion(int eventId, bool force);

		COMPONENT(UILeaderBoard, UIPopWindows)
	};
}
