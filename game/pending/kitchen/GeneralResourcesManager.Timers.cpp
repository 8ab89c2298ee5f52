/*
 * Turns food timers into no-ops: showing, hiding, moving and rerunning them changes nothing.
 */
#include "game/kitchen/GeneralResourcesManager.h"

void GeneralResourcesManager::UpdateTimersPosition() {}
void GeneralResourcesManager::UpdateTimersPosition(const std::vector<TimerPackData>&, bool) {}
void GeneralResourcesManager::ShowFoodTimer(const std::string&, int, FOOD_TIMER_TYPE, float, bool, float, bool) {}
void GeneralResourcesManager::HideFoodTimer(const std::string&, int) {}
void GeneralResourcesManager::HideFoodTimerAll() {}
void GeneralResourcesManager::CheckAndReRunAllFoodTimers(const std::string&) {}
void GeneralResourcesManager::ConvertToBoostTimeOrBackToNormal(const std::string&, int, float, bool) {}

bool GeneralResourcesManager::BuildTimers(Node*, bool) {
	// True lets a caller that checks the result carry on, although no timer was made.
	return true;
}

bool GeneralResourcesManager::FoodTimerInState(const std::string&, int, FOOD_TIMER_TYPE state) const {
	// With no timers shown, COUNT is the one state that matches; asking for any other type gives
	// false.
	return state == FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT;
}

std::string GeneralResourcesManager::StatusAllTimersAndSpine() const {
	return {};
}
