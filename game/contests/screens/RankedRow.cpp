#include "game/contests/screens/RankedRow.h"

#include "engine/ui/ListView.h"
#include "game/data/GameUtils.Rules.h"
#include "game/server/DataLoginUtils.h"
#include "game/social/InviteJoinTeamController.h"
#include "game/social/SocialHelper.h"
#include "game/social/SocialManager.h"
#include "game/social/screens/UIInviteJoinTeamMsg.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/screens/TipText.h"

REGISTER(RankedRow)

void RankedRow::OnStart() {
	if (btnInvite) {
		btnInvite->onClick.Add(this, &RankedRow::OnClickBtnInvite);
	}
}

void RankedRow::ShowMember() {
	if (!nobody) {
		nobody = imgAvatar->GetSprite();
	}
	txtName->SetText("");
	imgAvatar->SetSprite(nobody);
	const MemberData* member = SocialManager::FindMember(currentData.userId);
	if (!member) {
		return;
	}
	currentData.team_id = member->team_id;
	SocialManager::GetMemberAvatar(member->id, member->avatar_id, member->avatar_url, {this, [this, id = member->id, name = member->name](Sprite* face) {
		if (currentData.userId == id) { // the row may show somebody else when it arrives
			txtName->SetText(name);
			imgAvatar->SetSprite(face);
		}
	}});
	UpdateInviteButton();
}

void RankedRow::SetGiftBox(int index) {
	if (index < 0 || index >= int(lstGiftBox.size())) {
		return;
	}
	for (int i = 0; i < int(lstGiftBox.size()); i++) {
		lstGiftBox[size_t(i)]->SetActive(i == index);
	}
}

// --- inviting ---

void RankedRow::UpdateInviteButton() {
	if (!btnInvite) {
		return;
	}
	const int player = currentData.userId;
	const InviteJoinTeamController* invitations = GetInvitations();
	btnInvite->node->SetActive(player > 0 && player != DataLoginUtils::GetSyncUserId() && currentData.team_id == 0 && SocialHelper::IsLeaderOrModerator()
		&& invitations && !invitations->IsInvitedUser(player));
}

void RankedRow::OnClickBtnInvite() {
	if (!GameUtils::HasInternet()) {
		UIUtils::NoInternetNotice();
		return;
	}
	const int player = currentData.userId;
	Action<bool> onSent(this, [this, player](bool isSent) {
		InviteJoinTeamController* invitations = GetInvitations();
		if (!isSent || !invitations) {
			return;
		}
		invitations->AddToInvitedUsers(player);
		UpdateInviteButton();
		TipText::Create(node->GetAbove<ListView>()->node, TipDirection::Up, "Social/invite_message_sent");
	});
	PopupManager::OpenPopupWindows(UIConstants::UIInviteJoinTeamMsg, {.onLoaded = [player, onSent](UIPopWindows* popup) {
		if (auto* message = dynamic_cast<UIInviteJoinTeamMsg*>(popup)) {
			message->Init(SocialManager::GetMyTeamData(), player, onSent);
		}
	}});
}
