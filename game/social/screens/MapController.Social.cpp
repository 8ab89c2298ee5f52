#include "game/map/screens/MapController.h"
#include "game/social/API.h"
#include "game/social/SocialHelper.h"
#include "game/social/screens/UISocialInviteJoinTeam.h"

Action<> MapController::CanAutoSocialTeamInvite(Action<> next) {
	return {this, [next] {
		if (!SocialHelper::CanAutoPopupInvite() || !Social::API::CanShowTeamInviteJoin() || !Social::API::HasTeamInviteData()) {
			next();
			return;
		}
		SocialHelper::autoPopupInviteCalled = true;
		SocialHelper::ResetLevelWinAutoPopupInvite();
		Social::UISocialInviteJoinTeam::Open(Social::API::currentTeamInviteData, next);
	}};
}
