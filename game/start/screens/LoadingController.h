#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

#include <string>

// The picture between two scenes, with a tip to read.
class LoadingController : public Singleton<LoadingController> {
public:
	void ShowTips(bool active);
	void LoadNextScene(const std::string& sceneName, Action<> onHideLoadingCallBack = {}, bool isAllowActiveScene = true);

	COMPONENT(LoadingController, Singleton<LoadingController>)
};
