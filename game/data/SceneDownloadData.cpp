#include "game/data/SceneDownloadData.h"

REGISTER(SceneDownloadData)

void SceneDownloadData::ShowPopupRetry() {
	popInternet->SetActive(true);
}
