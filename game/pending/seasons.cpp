#include "game/seasons/SpecialEventManager.h"

bool EventSP::SpecialEventManager::IsPlaySpecialEvent() {
	return false;
}
