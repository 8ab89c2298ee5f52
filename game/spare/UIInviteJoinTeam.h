#pragma once

#include "engine/core/Component.h"
#include "engine/values/Vector.h"
#include "game/social/InviteJoinTeamController.h"

class Button;

// A button that floats beside a player's row and invites that player into the own team.
class UIInviteJoinTeam : public Component {
public:
	InviteJoinTeamController invited;

	void Init(int inviteUserId) { invited.Init(inviteUserId); }
	void SetPosition(Vector3 worldPos);
	void Show();
	void Hide();
	void OnClickBtnInvite();

protected:
	void OnCreate() override;
	void OnDisable() override { invited.Init(-1); }

private:
	Ref<Button> btnInvite;

	COMPONENT(UIInviteJoinTeam, Component, btnInvite)
};
