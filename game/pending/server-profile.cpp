#include "game/server/ProfileManager.h"

bool ProfileManager::NeedShowChangeProfile() {
	return false;
}

bool ProfileManager::NeedShowChangeProfile2() {
	return false;
}

bool ProfileManager::IsValidName(const std::string&) {
	return false;
}

bool ProfileManager::IsUserChangedName() {
	return false;
}

bool ProfileManager::NeedRetryPushProfileData() {
	return false;
}

void ProfileManager::SetHaveShowPopup(bool) {}
void ProfileManager::UserChangeNameCount() {}
void ProfileManager::NeedCheckAndDoRetryPush() {}
void ProfileManager::SetNeedRetryPushData(bool) {}

void ProfileManager::PushProfileData(const std::string&, int, const std::string&, Action<>, Action<> onError) {
	onError();
}
