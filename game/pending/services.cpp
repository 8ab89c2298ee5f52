#include "game/services/AIHelpServiceManager.h"
#include "game/services/EmailGiftCodeManager.h"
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

bool EmailGiftCodeManager::CanAutoPopupEmail() {
	return false;
}

void EmailGiftCodeManager::OpenPopupEmail(Action<> nextAction) {
	nextAction();
}
