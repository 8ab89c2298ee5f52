#include "engine/device/Device.h"
#include "game/server/APIConstants.h"
#include "game/server/APIHandler.h"
#include "game/server/InternetManager.h"

REGISTER(APIHandler)
REGISTER(InternetManager)

void APIHandler::OnCreate() { Base::OnCreate(); }
void APIHandler::OnStart() {}
void APIHandler::SendPost(const APIBase&, Success, Failure) {}

void APIConstants::InitAPIServerCfg() {}

bool APIConstants::IsSafeAddress(const std::string&) {
	return false;
}

float APIConstants::GetTimeRetry(int) {
	return DEFAULT_TIME_RETRY.back();
}

bool InternetManager::HasInternet() {
	return Device::HasNetwork();
}
