// The features' buttons around the map.

#include "game/map/screens/WorldMapUIController.h"

// --- services ---

void WorldMapUIController::OnClickButtonRate(bool) {}
