#include "game/services/AIHelpServiceManager.h"

#include "game/data/GameUtils.Rules.h"
#include "game/ui/popups/UIUtils.h"

void AIHelpServiceManager::OpenSupport(const std::string& faqId) {
	if (!GameUtils::HasInternet()) {
		UIUtils::NoInternetNotice();
	} else if (hasNewMessage) {
		ShowConversationWithConfig();
		Reset();
	} else if (faqId.empty()) {
		ShowFAQsWithConfig();
	} else {
		ShowFAQsWithConfig1(faqId);
	}
}
