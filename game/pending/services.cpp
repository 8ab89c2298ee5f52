#include "engine/device/Device.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/services/InviteManager.h"
#include "game/services/NativeShareUtils.h"

void InviteManager::SetInvitedByRefCode(const std::string& refCode) {
	DataManager::GetCommon().SetString("invited_by", refCode);
	DataUtils::SetString("invited_by_refcode", refCode);
}

void InviteManager::SendAPIInviteSetInviteMe() {}
void InviteManager::NeedCreateAndSaveInviteLink() {}
void InviteManager::FetchInviteMeData() {}
void InviteManager::FetchInviteClaimData() {}
void InviteManager::IncreaseMapCount(const std::string&) {}

bool InviteManager::IsEnable() {
	return false;
}

std::string InviteManager::GetMyShortLink() {
	return {};
}

void NativeShareUtils::ShareBtnPress() {
	Device::Share({.title = "Brindle"});
}

void NativeShareUtils::ShareTextMsgWithTexture(const std::string& title, const std::string& message, const std::string& filePath) {
	Device::Share({.title = title, .text = message, .file = filePath});
}

