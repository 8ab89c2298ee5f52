#include "engine/core/Scenes.h"
#include "game/start/GameManager.h"
#include "game/start/SceneLoadingHandle.h"
#include "game/start/SceneName.h"

REGISTER(GameManager)
REGISTER(SceneLoadingHandle)

void GameManager::SendAPIUserQuitGame(int, const std::string&) {}
void GameManager::SendAPIUserLastLevel(int, const std::string&) {}

void SceneLoadingHandle::CheckFirstTimePlayGame(Image*, Text*, Node*) {}
void SceneLoadingHandle::AllowActiveScene() {}

void SceneLoadingHandle::LoadToSceneMap(bool, Action<> onLoaded) {
	Scenes::Load(SceneName::SCENE_MAP);
	onLoaded();
}
