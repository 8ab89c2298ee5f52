#include "game/contests/screens/RankedRow.h"

#include "engine/ui/ListView.h"
#include "game/contests/screens/RankedBoard.h"
#include "game/data/DataLoginUtils.h"
#include "game/social/SocialHelper.h"
#include "game/social/SocialManager.h"
#include "game/social/screens/UIInviteJoinTeamMsg.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/screens/TipText.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(RankedRow)

void RankedRow::OnStart() {
	btnInvite->onClick.Add(this, &RankedRow::OnClickBtnInvite);
	btnGift->onClick.Add(this, &RankedRow::OnClickBtnGift);
}

RankedBoard* RankedRow::GetBoard() const {
	return node->GetAbove<RankedBoard>();
}

void RankedRow::ShowPlace(const EventQM::ItemRanking& row, const std::string& reward) {
	currentData = row;
	btnInvite->node->SetActive(false);
	txtRank->SetText(row.rank);
	txtScore->SetText(I18nExtension::GroupDigits(row.score));
	rewards.config = ParseListReward(reward);
	btnGift->node->SetActive(rewards.HasReward() || row.has_all_boost != 0);
	SetGiftBox(row.groupId - 1);
}

void RankedRow::SetGroupSprite(Image* image, const std::vector<Ref<Sprite>>& groups) const {
	if (currentData.groupId > 0 && currentData.groupId <= int(groups.size())) {
		image->SetSprite(groups[size_t(currentData.groupId - 1)]);
	}
}

// --- who it is ---

void RankedRow::ShowFace(const std::string& name, Sprite* face) {
	if (!nobody) {
		nobody = imgAvatar->GetSprite();
	}
	txtName->SetText(name);
	imgAvatar->SetSprite(face ? face : nobody.Get());
}

void RankedRow::ShowMember() {
	ShowFace("", nullptr);
	const MemberData* member = SocialManager::FindMember(currentData.userId);
	if (!member) {
		return;
	}
	currentData.team_id = member->team_id;
	SocialManager::GetMemberAvatar(member->id, member->avatar_id, member->avatar_url, {this, [this, id = member->id, name = member->name](Sprite* face) {
		if (currentData.userId == id) { // the row may show somebody else when the face arrives
			ShowFace(name, face);
		}
	}});
	UpdateInviteButton();
}

// --- the gift ---

void RankedRow::SetGiftBox(int index) {
	if (index < 0 || index >= int(lstGiftBox.size())) {
		return;
	}
	for (int i = 0; i < int(lstGiftBox.size()); i++) {
		lstGiftBox[size_t(i)]->SetActive(i == index);
	}
}

void RankedRow::OnClickBtnGift() {
	GetBoard()->ShowRewardInfor(btnGift->node->GetPosition(), rewards, currentData.has_all_boost);
}

// --- inviting ---

void RankedRow::UpdateInviteButton() {
	const int player = currentData.userId;
	btnInvite->node->SetActive(player > 0 && player != DataLoginUtils::GetSyncUserId() && currentData.team_id == 0 && SocialHelper::IsLeaderOrModerator()
		&& !GetBoard()->inviteJoinTeamCtrl.IsInvitedUser(player));
}

void RankedRow::OnClickBtnInvite() {
	if (!UIUtils::CheckInternet()) {
		return;
	}
	const int player = currentData.userId;
	UIInviteJoinTeamMsg::Open(player, {this, [this, player] {
		GetBoard()->inviteJoinTeamCtrl.AddToInvitedUsers(player);
		UpdateInviteButton();
		TipText::Create(node->GetAbove<ListView>()->node, TipDirection::Up, "Social/invite_message_sent");
	}});
}
