#include "game/contests/screens/RankedBoard.h"

#include "game/data/DataLoginUtils.h"
#include "game/social/SocialManager.h"

REGISTER(RankedBoard)

void RankedBoard::OnStart() {
	Base::OnStart();
	if (!SocialManager::m_teamData->IsNone()) {
		inviteJoinTeamCtrl.FetchInvitingUserId(DataLoginUtils::GetSyncUserId(), SocialManager::m_teamData->id, {this, &RankedBoard::ReloadLists});
	}
}

void RankedBoard::ShowRewardInfor(Vector3 position, const GameRewards& rewards, int hasAllBoost) {
	if (msgReward->IsShownAt(position)) {
		HideRewardInfor();
	} else {
		msgReward->ShowAt(position, rewards, hasAllBoost);
	}
}

void RankedBoard::HideRewardInfor() {
	msgReward->Hide();
}
