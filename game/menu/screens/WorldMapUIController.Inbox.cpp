#include "game/map/screens/WorldMapUIController.h"

#include "game/map/screens/MenuMap.h"

void WorldMapUIController::UpdateMenuNotePoint(int count) {
	menuMap->ShowMailNote(count > 0);
}
