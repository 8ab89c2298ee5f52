#include "game/server/DataSocial.h"

#include "engine/device/KeyStore.h"
#include "game/data/DataModel.h"

REGISTER_STORE(DataSocial, Device)

void DataSocial::ForgetTokens() {
	SetFbToken("");
	SetAppleToken("");
}

std::string DataSocial::GetSecret(const std::string& key) {
	return KeyStore::Unlock(GetString(key));
}

void DataSocial::SetSecret(const std::string& key, const std::string& secret) {
	SetString(key, KeyStore::Lock(secret));
}
