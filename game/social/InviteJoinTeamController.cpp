#include "game/social/InviteJoinTeamController.h"

#include "engine/ui/Button.h"
#include "game/data/GameUtils.Rules.h"
#include "game/social/API.h"
#include "game/ui/screens/TipText.h"

#include <algorithm>

void InviteJoinTeamController::FetchInvitingUserId(int userId, int teamId, Action<const std::vector<int>&> onLoaded) {
	Social::API::TeamInviteGetInviting(userId, teamId, {this, [this, onLoaded](const std::vector<int>* invited, const std::string&) {
		if (invited) {
			listInvitedUsers.insert(listInvitedUsers.end(), invited->begin(), invited->end());
			fetchInvitingIds = true;
		}
		onLoaded(invited ? *invited : std::vector<int>());
	}});
}

void InviteJoinTeamController::AddToInvitedUsers(int userId) {
	if (!IsInvitedUser(userId)) {
		listInvitedUsers.push_back(userId);
	}
}

bool InviteJoinTeamController::IsInvitedUser(int userId) const {
	return std::ranges::find(listInvitedUsers, userId) != listInvitedUsers.end();
}

// --- nothing calls these yet ---

void InviteJoinTeamController::OnClickBtnInvite() {
	if (!GameUtils::HasInternet()) {
		TipText::Create(btnInvite->node, TipDirection::Up, "no_network_connection_msg");
	}
}
