#include "game/data/GameUtils.Rules.h"
#include "game/server/APIConstants.h"
#include "game/server/InternetManager.h"

bool GameUtils::HasInternet() {
	return InternetManager::IsInstanced() && InternetManager::Instance()->HasInternet();
}

bool GameUtils::HasServer() {
	return APIConstants::HasServer();
}
