#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

namespace EventQM {
	// Holds the map's buttons for the competitions: one for each that runs.
	class EventQMController : public Singleton<EventQMController> {
	public:
		void CreatListBtn();
		void HideAllButton();
		// As if the competition's button was tapped; the first time its introduction comes before. onShow hears whether there is such
		// a button. If so, onHideCallBack follows when what it has opened is closed; else never.
		void CheckAutoShowPopupEvent(int event_id, Action<bool> onShow, Action<> onHideCallBack = {});
		// In 3 s, what didn't reach the server.
		void RetrySendScoreCache();

		COMPONENT(EventQMController, Singleton<EventQMController>)
	};
}
