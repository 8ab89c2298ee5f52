#include "game/ui/ways/UIUtils.Social.h"

#include "game/map/screens/MapController.h"
#include "game/social/SocialHelper.h"
#include "game/social/SocialManager.h"
#include "game/ui/popups/Arrivals.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

// The popup opens on this visit of the map, or not at all. After a level there is no map, and it opens for the window that asks.
void UIUtils::OpenSocialPopup(Component* asker) {
	Component* map = MapController::Instance().Get();
	Arrivals::Answer(asker, {map ? map : asker, [] { PopupManager::OpenPopupWindows(UIConstants::UISocial); }});
}

void UIUtils::OpenSocial(SocialTabData data) {
	PopupManager::OpenPopupWindows(UIConstants::UISocial, {.args = std::move(data)});
}

void UIUtils::OpenSocial(SOCIAL_TAB socialTab) {
	OpenSocial(SocialTabData{.tab = socialTab});
}

void UIUtils::OpenTeamForHelp() {
	if (!SocialManager::fetchDataSucess) {
		UnexpectErrorNotice();
		return;
	}
	OpenSocial(SocialManager::IsJoinTeam() ? SOCIAL_TAB::CHAT : SOCIAL_TAB::JOIN_TEAM);
	SocialHelper::ResetChatNewMessage();
}
