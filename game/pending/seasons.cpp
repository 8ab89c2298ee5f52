#include "engine/core/Node.h"
#include "game/seasons/EventManager.h"
#include "game/seasons/EventPopupManager.h"
#include "game/seasons/SpecialEventManager.h"
#include "game/seasons/screens/EventPopupMapButton.h"

REGISTER(EventPopupMapButton)

int EventSP::SpecialEventManager::GetLevel() {
	return 0;
}

void EventSP::SpecialEventManager::SetLevel(int) {}

void EventCL::EventManager::OnWinEvent(bool, int) {}
void EventPopupUtils::CountWinLevel() {}
void EventPopupManager::ClearAllEventPoupData() {}
void EventCL::EventManager::CheckHasEvent() {}

std::vector<EventPopupData> EventPopupUtils::GetListCanShowButton() {
	return {};
}

void EventPopupManager::LoadButtonBundle(const EventPopupData&, Action<Node*>) {}

int EventPopupManager::GetIapEventTime() {
	return 0;
}

void EventPopupManager::OpenIapEvent(Action<>) {}

void EventPopupManager::FetchEventPoupData() {}
void EventPopupManager::IncreaseMapCount(const std::string&) {}
void EventPopupManager::ResetListShowEventPopupIds() {}

void EventPopupMapButton::Init(const EventPopupData&) {}

void EventPopupMapButton::HideAndStopCountDown() {
	node->Destroy();
}

void EventCL::EventManager::ResetCacheCollected() {}

std::optional<EventCL::IngredientData> EventCL::EventManager::RandomScore() {
	return {};
}
