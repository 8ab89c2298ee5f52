#include "game/seasons/EventManager.h"

void EventCL::EventManager::OnWinEvent(bool, int) {}
void EventCL::EventManager::CheckHasEvent() {}

void EventCL::EventManager::ResetCacheCollected() {}

std::optional<EventCL::IngredientData> EventCL::EventManager::RandomScore() {
	return {};
}
