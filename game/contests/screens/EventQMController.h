#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

struct APIResultBase;

namespace EventQM {
	class BtnEventQM;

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

	protected:
		void OnEnable() override;
		void OnStart() override;

	private:
		void FetchEvents();
		void OnLogin(std::shared_ptr<APIResultBase> answer);
		void OnNewData();
		bool Press(int event_id, Action<> onHideCallBack);

		std::vector<Ref<BtnEventQM>> listBtnEvent; // in the order of the server's list
		RoutineHandle retry;

		COMPONENT(EventQMController, Singleton<EventQMController>, listBtnEvent)
	};
}
