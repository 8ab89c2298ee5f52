#pragma once

#include "game/data/DownloadTrigger.h"
#include "game/foundation/Singleton.h"

// The download scene, through which downloads ask the player. There is no instance in other scenes.
class SceneDownloadData : public Singleton<SceneDownloadData> {
	COMPONENT(SceneDownloadData, Singleton<SceneDownloadData>, popInternet)
public:
	// For a job that couldn't fetch a file which the game needs: PopupRequireInternet lets the player try again.
	void ShowPopupRetry(DownloadTrigger* job);
	Ref<DownloadTrigger> waitingJob;

private:
	Ref<Node> popInternet;
};
