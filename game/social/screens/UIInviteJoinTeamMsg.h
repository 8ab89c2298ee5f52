#pragma once

#include "game/ui/popups/UIPopWindows.h"

struct TeamData;

// Invites a player into the own team, with a few words.
class UIInviteJoinTeamMsg : public UIPopWindows {
public:
	// onFinish hears whether the invitation is on its way.
	void Init(std::shared_ptr<TeamData> teamData, int inviteUserId, Action<bool> onFinish = {});

	COMPONENT(UIInviteJoinTeamMsg, UIPopWindows)
};
