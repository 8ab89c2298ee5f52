/*
 * Runs the invite button for the player whose number is in invited. A click without internet is
 * left to the controller. Otherwise a message screen opens, whose callback notes the player as
 * invited, shows a tip and hides the button.
 */
#include "game/spare/UIInviteJoinTeam.h"

#include "engine/ui/Button.h"
#include "game/data/GameUtils.Rules.h"
#include "game/social/screens/UIInviteJoinTeamMsg.h"
#include "game/ui/screens/TipText.h"

REGISTER(UIInviteJoinTeam)

void UIInviteJoinTeam::OnCreate() {
	invited.btnInvite = btnInvite;
	btnInvite->onClick.Add(this, &UIInviteJoinTeam::OnClickBtnInvite);
}

void UIInviteJoinTeam::SetPosition(Vector3 worldPos) {
	constexpr float BESIDE = 4;
	node->SetPosition({worldPos.x + BESIDE, worldPos.y, 0});
}

void UIInviteJoinTeam::Show() {
	node->SetActive(true);
}

void UIInviteJoinTeam::Hide() {
	node->SetActive(false);
}

void UIInviteJoinTeam::OnClickBtnInvite() {
	if (!GameUtils::HasInternet()) {
		invited.OnClickBtnInvite();
		return;
	}
	// Copied for the callback, since another Init, such as the one in OnDisable, may come before
	// it runs.
	const int player = invited.inviteUserId;
	UIInviteJoinTeamMsg::Open(player, {this, [this, player] {
		invited.AddToInvitedUsers(player);
		TipText::Create(btnInvite->node, TipDirection::Up, "Social/invite_message_sent");
		Hide();
	}});
}
