#pragma once

#include "engine/core/Action.h"

#include <vector>

class Button;

// Knows whom the player's team has invited. A board that offers invitations has one.
class InviteJoinTeamController : public Object {
public:
	std::vector<int> listInvitedUsers;
	bool fetchInvitingIds = false; // the server has told whom the team has invited

	// Asks the server, each time. onLoaded gets an empty list when that failed.
	void FetchInvitingUserId(int userId, int teamId, Action<const std::vector<int>&> onLoaded = {});
	void AddToInvitedUsers(int userId);
	bool IsInvitedUser(int userId) const;

	// --- nothing calls these yet ---
	int inviteUserId = -1;
	Ref<Button> btnInvite; // where a tip tells that there is no network
	void Init(int userId) { inviteUserId = userId; }
	void OnClickBtnInvite();
};
