#include "game/level/data/Configs.h"

#include "game/level/LevelGoals.h"

Configs::Configs() {
	for (const std::vector<MODE_GAMEPLAY>& modes : LevelGoals::GetAll()) {
		_ModeGameplayArrays.push_back({modes});
	}
}
