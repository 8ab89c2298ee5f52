#include "game/social/API.h"
#include "game/social/GuildQuestManager.h"
#include "game/social/GuildQuestTracking.h"
#include "game/social/SocialHelper.h"
#include "game/social/SocialManager.h"
#include "game/social/SocialResouces.h"
#include "game/social/WordFilterManager.h"
#include "game/social/screens/GuildQuestButtonController.h"
#include "game/social/screens/UIInviteJoinTeamMsg.h"

void SocialHelper::CountLevelWinAutoPopupInvite() {}

void Social::API::FetchTeamInviteData() {}

namespace Social::Guild {
	void GuildQuestButtonController::UpdateButton() {}

	void GuildQuestManager::FetchListCurrentGuildQuest(Action<>) {}
	void GuildQuestManager::ForceGetTeamQuestMeLeaderBoard(Action<>) {}
	void GuildQuestManager::GetRewardEvents(Action<>, bool) {}

	void GuildQuestTracking::TrackCoinEarned(int) {}
	void GuildQuestTracking::TrackCustomersServed(int) {}
	void GuildQuestTracking::TrackStarWon(int) {}
	void GuildQuestTracking::TrackTipEarned(int) {}
	void GuildQuestTracking::TrackWinLevelWithoutBurning(int) {}
	void GuildQuestTracking::TrackWinLevelWithoutTrash(int) {}
	void GuildQuestTracking::TrackWinLevelWithoutCusLeft(int) {}
	void GuildQuestTracking::TrackDishServed(int) {}
	void GuildQuestTracking::TrackDrinkServed(int) {}
	void GuildQuestTracking::TrackDailyQuestCompleted() {}
}

bool SocialManager::IsUnlockSocial() {
	return false;
}

Sprite* SocialResouces::GetTeamAvatarSprite(int) {
	return nullptr;
}

void SocialResouces::LoadFaceBookOrGoogleAvatar(int, const std::string&, Action<Sprite*>) {}
void WordFilterManager::Init() {}

void UIInviteJoinTeamMsg::Init(std::shared_ptr<TeamData>, int, Action<bool>) {}
