#include "game/social/screens/TeamItemController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/map/ContestHelpers.h"
#include "game/social/SocialManager.h"
#include "game/social/SocialResouces.h"
#include "game/social/screens/RankMark.h"
#include "game/social/screens/TeamTexts.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(TeamItemController)

void TeamItemController::OnCreate() {
	btnDetails->onClick.Add(this, &TeamItemController::OnClickBtnDetail);
	btnJoin->onClick.Add(this, &TeamItemController::OnClickBtnDetail);
}

void TeamItemController::Init(const TeamData& data, int rank, Action<> newCallBack) {
	teamData = data;
	callBack = newCallBack;
	txtName->SetText(data.name);
	txtMembers->SetText(TeamTexts::GetMembers(data.member));
	txtScores->SetText(ContestHelpers::GetScoreText(data.score));
	imgAvatar->SetSprite(SocialResouces::GetTeamAvatarSprite(data.avatar_id));
	ShowRankMark(rank, imgRank, imgRankNormal, txtRank, medals);
}

void TeamItemController::UpdateJoinButton() {
	btnJoin->node->SetActive(SocialManager::GetMyTeamData2()->id != teamData.id);
}

void TeamItemController::OnClickBtnDetail() {
	if (UIUtils::CheckInternet()) {
		callBack();
	}
}
