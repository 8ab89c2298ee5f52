#include "engine/core/Scenes.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/TovixUtilities.h"
#include "game/start/SceneName.h"

REGISTER(LoadRestaurantManager)

void LoadRestaurantManager::CheckAndUnloadPreviousRest(bool) {}
void LoadRestaurantManager::LoadGameplay(int, int, int, Action<float>, Action<>, bool, bool, const GameplayDataRow*, bool) {}
void LoadRestaurantManager::ClearStuffCache(int) {}

std::shared_ptr<QuillBarrow::AtlasHub> LoadRestaurantManager::UpgradeSprites_Load(int) {
	return nullptr;
}

namespace Gameplay {
	REGISTER(GameplayManager)

	void GameplayManager::OnStartGameplay(bool) {}
	void GameplayManager::PauseAllMotions(bool, bool) {}
	void GameplayDataManager::ClearStuffCache(int) {}
	void APIManager::SetFinishedTutorial(TutorialEvent, int, int, int, bool) {}

	// Nobody is sent into a first level that can't be built yet.
	bool APIManager::IsFinishedTutorial(TutorialEvent, int, int, int) {
		return true;
	}

	bool TovixUtilities::IsInGameplay() {
		return Scenes::GetActiveName() == SceneName::SCENE_BLANK;
	}
}
