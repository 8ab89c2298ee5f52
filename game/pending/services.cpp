#include "engine/device/Notifications.h"
#include "engine/values/Clock.h"
#include "game/services/AIHelpServiceManager.h"
#include "game/services/DeviceNotification.h"
#include "game/services/UpdateVersionController.h"

bool UpdateVersionController::NeedUpdateVersion() {
	return false;
}

void AIHelpServiceManager::ShowConversationWithConfig() {}
void AIHelpServiceManager::ShowFAQsWithConfig() {}
void AIHelpServiceManager::ShowFAQsWithConfig1(const std::string&) {}

void AIHelpServiceManager::Reset() {
	hasNewMessage = false;
}

void DeviceNotification::SendNotification(double seconds, const std::string& content, int, const std::string& title) {
	Notifications::Schedule({.title = title, .text = content, .time = Clock::Now().AddSeconds(seconds)});
}
