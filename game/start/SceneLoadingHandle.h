#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"

class Image;
class Text;

// Goes from the download scene to the map, or, when the game is played for the first time, straight into the first level.
class SceneLoadingHandle : public SingletonPersistent<SceneLoadingHandle> {
	COMPONENT(SceneLoadingHandle, SingletonPersistent<SceneLoadingHandle>)
public:
	// The first time: loads the first level and fills the bar. Otherwise fetches the remote configuration, after which
	// DownloadController::OnCheckToStartGame runs.
	void CheckFirstTimePlayGame(Image* imgProgress, Text* txtProgress, Node* imgProgressRight);
	void LoadToSceneMap(bool isAllowActiveScene, Action<> onLoaded = {});
	// Lets the scene that is ready behind the present one take over.
	void AllowActiveScene();
};
