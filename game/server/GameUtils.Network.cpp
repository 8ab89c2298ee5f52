#include "game/data/GameUtils.Rules.h"
#include "game/server/InternetManager.h"

bool GameUtils::HasInternet() {
	return InternetManager::IsInstanced() && InternetManager::Instance()->HasInternet();
}
