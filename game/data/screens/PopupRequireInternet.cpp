#include "game/data/screens/PopupRequireInternet.h"

#include "game/data/SceneDownloadData.h"

REGISTER(PopupRequireInternet)

void PopupRequireInternet::OnEnable() {
	if (SceneDownloadData::Instance()->waitingJob) {
		Log::Error("found"); // in a tester's log: the download that waits for the player
	}
}

void PopupRequireInternet::OnStart() {
	btnRetry->onClick.Clear();
	btnRetry->onClick.Add(this, &PopupRequireInternet::OnClickBtnReconnect);
}

void PopupRequireInternet::OnClickBtnReconnect() {
	node->SetActive(false);
	if (DownloadTrigger* job = SceneDownloadData::Instance()->waitingJob.Get()) {
		job->ReconnectInternet();
	}
}
