#include "game/contests/APIEventManager.h"
#include "game/contests/EventControler.h"

void APIEventManager::SetUpUIBackMap() {}

void EventQM::APIManager::FetchNewDataEvent() {}

bool EventQM::APIManager::HasEventModel() {
	return false;
}

void EventQM::APIManager::CheckHasEventRuning(Action<> dontShowPopup, Action<EventCountType>) {
	dontShowPopup();
}

std::string EventQM::APIManager::GetNameIconEvent(EventCountType) {
	return {};
}

int APIEventManager::GetBestScore(int) {
	return 0;
}

int APIEventManager::GetTimeRemainingEvent() {
	return 0;
}

bool EventControler::IsShowEventBtn() {
	return false;
}

void EventQM::APIManager::SendScore() {}
void EventQM::APIManager::GetCurrentEvent(Action<>, Action<>, bool) {}
void EventQM::APIManager::GetRewardEndEvent(Action<const std::vector<int>&>) {}
void APIEventManager::CheckLastTimeEvent() {}
