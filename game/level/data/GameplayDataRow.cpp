#include "game/level/data/GameplayDataRow.h"

#include "game/level/ConfigsManager.h"

bool Gameplay::GameplayDataRow::IsMode(MODE_GAMEPLAY mode) const {
	return ConfigsManager::Instance()->IsGamePlayMode(mode, isFinish);
}
