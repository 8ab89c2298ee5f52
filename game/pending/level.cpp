/*
 * Clears no cache, and takes being in gameplay to mean that SCENE_BLANK is the active scene.
 */
#include "engine/core/Scenes.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/TovixUtilities.h"
#include "game/start/SceneName.h"

namespace Gameplay {
	void GameplayDataManager::ClearStuffCache(int) {}

	bool TovixUtilities::IsInGameplay() {
		return Scenes::GetActiveName() == SceneName::SCENE_BLANK;
	}
}
