#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

struct APILoginResult;

namespace EventQM {
	class BtnEventQM;

	// Holds the map's buttons for the competitions: one for each that runs.
	class EventQMController : public Singleton<EventQMController> {
	public:
		void CreatListBtn();
		void HideAllButton();
		// Opens what a tap on the competition's button opens; the first time its introduction comes before. onShow is told whether there
		// is such a button. If so, onHideCallBack follows when the opened window is closed; else never.
		void CheckAutoShowPopupEvent(int event_id, Action<bool> onShow, Action<> onHideCallBack = {});
		// Sends in 3 s the scores that didn't reach the server.
		void RetrySendScoreCache();

	protected:
		void OnEnable() override;
		void OnStart() override;

	private:
		void FetchEvents();
		void OnLogin(std::shared_ptr<APILoginResult> result);
		void OnNewData();
		bool Press(int event_id, Action<> onHideCallBack);

		std::vector<Ref<BtnEventQM>> listBtnEvent; // in the order of the server's list
		RoutineHandle retry;

		COMPONENT(EventQMController, Singleton<EventQMController>, listBtnEvent)
	};
}
