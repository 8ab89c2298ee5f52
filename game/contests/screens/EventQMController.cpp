#include "game/contests/screens/EventQMController.h"

#include "game/contests/APIManager.h"
#include "game/contests/screens/BtnEventQM.h"
#include "game/contests/screens/UIIntro.h"
#include "game/data/GameUtils.Rules.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/foundation/EventManager.h"
#include "game/foundation/MonoExtensions.h"
#include "game/map/screens/MapController.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

namespace EventQM {
	REGISTER(EventQMController)

	void EventQMController::OnEnable() {
		FetchEvents();
		RetrySendScoreCache();
	}

	void EventQMController::OnStart() {
		EventManager::onAfterLoginEvent.Add(this, &EventQMController::OnLogin);
		APIManager::onNewDataEvent.Add(this, &EventQMController::OnNewData);
	}

	// --- what the server has ---

	void EventQMController::FetchEvents() {
		if (GameUtils::HasInternet()) {
			APIManager::GetCurrentEvent({this, &EventQMController::CreatListBtn});
			APIManager::GetRewardEndEvent([](const std::vector<int>&) {
				MapController::LookAgain([](Action<> next) { return MapController::Instance()->CanAutoShowRewardEventQM(next); });
			});
		}
	}

	// Only after the login does the server tell how the player stands, and take scores.
	void EventQMController::OnLogin(std::shared_ptr<APILoginResult> result) {
		if (result) {
			FetchEvents();
			RetrySendScoreCache();
		}
	}

	void EventQMController::RetrySendScoreCache() {
		retry.Stop();
		retry = MonoExtensions::InvokeSafe(this, [] {
			if (GameUtils::HasInternet()) {
				APIManager::RetrySendScore();
			}
		}, 3);
	}

	// Another player or other progress has come: buttons and open windows still show the former one's competitions. While a gift
	// box is open the windows stay, since it may end in one of them.
	void EventQMController::OnNewData() {
		HideAllButton();
		CreatListBtn();
		if (UIUtils::AnyGiftBoxActive()) {
			return;
		}
		PopupManager::DestroyUIPopup(UIConstants::UILeaderEventQM);
		PopupManager::DestroyUIPopup(UIConstants::UIQuestEventQM);
		if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
			buttons->ShowCanvas();
		}
	}

	// --- the buttons ---

	void EventQMController::CreatListBtn() {
		if (!APIManager::IsUnlockEventQM()) {
			return;
		}
		const std::vector<ModelEvent> events = APIManager::eventModel.value_or(std::vector<ModelEvent>());
		for (size_t i = 0; i < listBtnEvent.size(); i++) {
			if (i < events.size() && APIManager::GetTimeRemainingEvent(events[i].id) > 0) {
				listBtnEvent[i]->Show(events[i].id);
			} else {
				listBtnEvent[i]->Hide();
			}
		}
	}

	void EventQMController::HideAllButton() {
		for (BtnEventQM* button : listBtnEvent) {
			button->Hide();
		}
	}

	// The button would show the introduction, too, but onShow has to wait for it.
	void EventQMController::CheckAutoShowPopupEvent(int event_id, Action<bool> onShow, Action<> onHideCallBack) {
		UIIntro::ShowOnce(event_id, {this, [this, event_id, onShow, onHideCallBack] { onShow(Press(event_id, onHideCallBack)); }});
	}

	bool EventQMController::Press(int event_id, Action<> onHideCallBack) {
		for (BtnEventQM* button : listBtnEvent) {
			if (button->event_id == event_id) {
				button->onHideCallBack = std::move(onHideCallBack);
				button->OnClickBtnEvent();
				return true;
			}
		}
		return false;
	}
}
