#include "game/seasons/EventManager.h"
#include "game/seasons/EventPopupManager.h"
#include "game/seasons/SpecialEventManager.h"

bool EventSP::SpecialEventManager::IsPlaySpecialEvent() {
	return false;
}

int EventSP::SpecialEventManager::GetLevel() {
	return 0;
}

void EventSP::SpecialEventManager::SetLevel(int) {}

void EventCL::EventManager::OnWinEvent(bool, int) {}
void EventPopupUtils::CountWinLevel() {}
void EventPopupManager::ClearAllEventPoupData() {}
void EventCL::EventManager::CheckHasEvent() {}
void EventCL::EventManager::ResetCacheCollected() {}

std::optional<EventCL::IngredientData> EventCL::EventManager::RandomScore() {
	return {};
}
