#pragma once

#include "game/foundation/Singleton.h"

// The download scene, for those who must ask the player there. Elsewhere there is none.
class SceneDownloadData : public Singleton<SceneDownloadData> {
	COMPONENT(SceneDownloadData, Singleton<SceneDownloadData>, popInternet)
public:
	// A file that the game can't run without couldn't be had: PopupRequireInternet lets the player try again.
	void ShowPopupRetry();

private:
	Ref<Node> popInternet;
};
