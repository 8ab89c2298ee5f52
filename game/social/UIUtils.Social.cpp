#include "game/ui/ways/UIUtils.Social.h"

#include "engine/core/Scenes.h"
#include "game/data/SceneName.h"
#include "game/level/GameplayManager.h"
#include "game/social/SocialHelper.h"
#include "game/social/SocialManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

bool UIUtils::IsCooking() {
	return Gameplay::GameplayManager::LevelStarted && Scenes::GetActiveName() == SceneName::SCENE_BLANK;
}

void UIUtils::OpenSocialPopup() {
	if (!IsCooking()) {
		PopupManager::OpenPopupWindows(UIConstants::UISocial);
	}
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
