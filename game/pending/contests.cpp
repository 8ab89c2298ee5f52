#include "game/contests/APIEventManager.h"

void APIEventManager::SetUpUIBackMap() {}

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
