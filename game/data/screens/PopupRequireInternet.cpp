#include "game/data/screens/PopupRequireInternet.h"

#include "engine/core/Scenes.h"

REGISTER(PopupRequireInternet)

void PopupRequireInternet::OnEnable() {
	if (trigger) {
		return;
	}
	for (DownloadTrigger* job : Scenes::FindComponents<DownloadTrigger>()) {
		if (job->typeDownload == TypeDownload::DownloadList) {
			trigger = job;
			Log::Error("found");
			return;
		}
	}
}

void PopupRequireInternet::OnStart() {
	btnRetry->onClick.Clear();
	btnRetry->onClick.Add(this, &PopupRequireInternet::OnClickBtnReconnect);
}

void PopupRequireInternet::OnClickBtnReconnect() {
	node->SetActive(false);
	if (trigger) {
		trigger->ReconnectInternet();
	}
}
