#include "game/seasons/EventManager.h"
#include "game/seasons/SpecialEventManager.h"

int EventSP::SpecialEventManager::GetLevel() {
	return 0;
}

void EventSP::SpecialEventManager::SetLevel(int) {}

bool EventSP::SpecialEventManager::IsShowEventPopup() {
	return false;
}

void EventCL::EventManager::OnWinEvent(bool, int) {}
void EventCL::EventManager::CheckHasEvent() {}

void EventCL::EventManager::ResetCacheCollected() {}

std::optional<EventCL::IngredientData> EventCL::EventManager::RandomScore() {
	return {};
}
