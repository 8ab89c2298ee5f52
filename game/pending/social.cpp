#include "game/social/WordFilterManager.h"

void WordFilterManager::Init() {}
