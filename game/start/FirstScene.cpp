#include "game/start/FirstScene.h"

#include "engine/core/Scenes.h"
#include "game/data/SceneName.h"

REGISTER(FirstScene)

void FirstScene::OnStart() {
	Scenes::Load(SceneName::SCENE_START_GAME);
}
