#include "game/data/SceneDownloadData.h"

REGISTER(SceneDownloadData)

void SceneDownloadData::ShowPopupRetry(DownloadTrigger* job) {
	waitingJob = job;
	popInternet->SetActive(true);
}
