#include "game/contests/APIEventManager.h"

void APIEventManager::SetUpUIBackMap() {}
