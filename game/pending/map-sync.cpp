// Nobody has had to choose between two states of progress yet, so the map has none to follow.

#include "game/map/screens/UISelectLevel.h"

void UISelectLevel::CheckSyncData() {}
