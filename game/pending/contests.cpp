#include "game/contests/APIEventManager.h"

void APIEventManager::SetUpUIBackMap() {}

bool EventQM::APIManager::HasEventModel() {
	return false;
}
