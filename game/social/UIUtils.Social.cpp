#include "game/social/UIUtils.Social.h"

#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

void UIUtils::OpenSocialPopup() {
	PopupManager::OpenPopupWindows(UIConstants::UISocial);
}

void UIUtils::OpenSocial(SocialTabData data) {
	PopupManager::OpenPopupWindows(UIConstants::UISocial, {.args = std::move(data)});
}

void UIUtils::OpenSocial(SOCIAL_TAB socialTab) {
	OpenSocial(SocialTabData{.tab = socialTab});
}
