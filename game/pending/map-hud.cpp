// The features' buttons around the map.

#include "game/map/screens/WorldMapUIController.h"

// --- social, services ---

void WorldMapUIController::OnClickButtonSocial() {}
void WorldMapUIController::OnClickButtonRate(bool) {}
