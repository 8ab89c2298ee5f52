#include "game/contests/screens/RankedBoard.h"

#include "game/server/DataLoginUtils.h"
#include "game/social/SocialManager.h"

REGISTER(RankedBoard)

void RankedBoard::OnStart() {
	Base::OnStart();
	msgReward->SetHideCallBack({this, &RankedBoard::HideRewardInfor});
	if (auto team = SocialManager::GetMyTeamData()) {
		inviteJoinTeamCtrl.FetchInvitingUserId(DataLoginUtils::GetSyncUserId(), team->id, {this, &RankedBoard::ReloadLists});
	}
}

void RankedBoard::ShowRewardInfor(Vector3 position, const GameRewards& rewards, int hasAllBoost) {
	if (position == lastPositon) {
		HideRewardInfor();
		return;
	}
	lastPositon = position;
	msgReward->node->SetPosition(position);
	msgReward->node->SetActive(true);
	msgReward->SetInfor(rewards, hasAllBoost);
	msgReward->Show();
}

void RankedBoard::HideRewardInfor() {
	lastPositon = {};
	msgReward->node->SetActive(false);
}
