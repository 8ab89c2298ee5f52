#include "game/ads/IronSourceController.h"
#include "game/data/DownloadController.h"
#include "game/data/GameConfigManager.h"
#include "game/server/APIServerManager.h"
#include "game/start/GameInit.h"
#include "game/start/GameManager.h"

REGISTER(GameInit)

void GameInit::OnStart() {}

void GameManager::ParseRemoteServerFile() {}
void GameManager::FetchRemoteServerFile() {}

bool GameManager::IsDeepLinkForThisAction(DEEP_LINK_ACTION) { return false; }
void GameManager::ResetDeepLinkData() {}
void GameManager::onDeepLinkActivated(const std::string&) {}

void GameManager::NeedCheckTesterDevice() {}
void GameManager::LoadBuildInfo() {}
void GameManager::UpdateCheatCanvas(bool) {}
void GameManager::ScheduleNotification() {}

void GameManager::SendAPIUserQuitGame(int, const std::string&) {}
void GameManager::SendAPIUserLastLevel(int, const std::string&) {}
void GameManager::SendAPIUserJoinNewsletter(const std::string&, const std::string&) {}

void DownloadController::ReadDataConfigure() {
	GameConfigManager::Instance()->Init();
	if (APIServerManager* account = APIServerManager::Instance()) {
		account->DoLogin();
	}
	if (IronSourceController* ads = IronSourceController::Instance()) {
		ads->DoInit();
	}
}
