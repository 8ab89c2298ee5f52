#include "engine/core/Scenes.h"
#include "game/data/DownloadController.h"
#include "game/data/GameConfigManager.h"
#include "game/start/GameManager.h"
#include "game/start/SceneLoadingHandle.h"
#include "game/start/SceneName.h"

REGISTER(GameManager)
REGISTER(SceneLoadingHandle)

void GameManager::SendAPIUserQuitGame(int, const std::string&) {}
void GameManager::SendAPIUserLastLevel(int, const std::string&) {}

void DownloadController::ReadDataConfigure() {
	GameConfigManager::Instance()->Init();
}

// There is no remote configuration to wait for, and no first level to start with.
void SceneLoadingHandle::CheckFirstTimePlayGame(Image*, Text*, Node*) {
	DownloadController::Instance()->OnCheckToStartGame();
}

void SceneLoadingHandle::AllowActiveScene() {}

void SceneLoadingHandle::LoadToSceneMap(bool, Action<> onLoaded) {
	Scenes::Load(SceneName::SCENE_MAP);
	onLoaded();
}
