#include "engine/device/Device.h"
#include "game/data/DataUtils.h"
#include "game/server/APIHandler.h"
#include "game/server/DataLoginUtils.h"
#include "game/server/InternetManager.h"

REGISTER(InternetManager)

bool InternetManager::HasInternet() {
	return Device::HasNetwork();
}

std::string DataLoginUtils::GetSyncLastTime() {
	return DataUtils::GetString("SyncLastTime");
}

void DataLoginUtils::SetSyncLastTime(const std::string& time) {
	DataUtils::SetString("SyncLastTime", time);
}

void APIHandler::SendPost(const APIUserWinLoseGame&) {}
