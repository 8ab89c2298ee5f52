#pragma once

#include "game/data/DownloadTrigger.h"
#include "game/foundation/Singleton.h"

// The download scene, for those who must ask the player there. Elsewhere there is none.
class SceneDownloadData : public Singleton<SceneDownloadData> {
	COMPONENT(SceneDownloadData, Singleton<SceneDownloadData>, popInternet)
public:
	// The job can't have a file that the game can't run without: PopupRequireInternet lets the player try again.
	void ShowPopupRetry(DownloadTrigger* job);
	Ref<DownloadTrigger> waitingJob;

private:
	Ref<Node> popInternet;
};
