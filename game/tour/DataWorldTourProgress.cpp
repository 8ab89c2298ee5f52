#include "game/tour/DataWorldTourProgress.h"

#include "game/data/DataModel.h"
#include "game/tour/WorldTourHeartController.h"
#include "game/tour/WorldTourUserDataUtils.h"

REGISTER_STORE(DataWorldTourProgress, Apart)

int DataWorldTourProgress::GetTotalHearts() {
	if (!HasKey("hearts")) { // everybody begins with all hearts, so the server needn't hear of it
		isOnlyInMemory = true;
		SetInt("hearts", WorldTourHeartController::MaxHeart());
		isOnlyInMemory = false;
	}
	return GetInt("hearts");
}

void DataWorldTourProgress::SetIntSync(const std::string& key, int value) {
	WorldTourUserDataUtils::AddChangedKey(GetIntStorageKey(), key, value);
}

void DataWorldTourProgress::SetFloatSync(const std::string& key, float value) {
	WorldTourUserDataUtils::AddChangedKey(GetFloatStorageKey(), key, value);
}

void DataWorldTourProgress::SetStringSync(const std::string& key, const std::string& value) {
	WorldTourUserDataUtils::AddChangedKey(GetStringStorageKey(), key, value);
}
