#include "game/data/DownloadController.h"
#include "game/data/GameConfigManager.h"
#include "game/start/GameManager.h"

void GameManager::SendAPIUserQuitGame(int, const std::string&) {}
void GameManager::SendAPIUserLastLevel(int, const std::string&) {}

void DownloadController::ReadDataConfigure() {
	GameConfigManager::Instance()->Init();
}
