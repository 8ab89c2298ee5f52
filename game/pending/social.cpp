#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/ResourceManager.h"
#include "game/data/TableUserAvatar.h"
#include "game/server/DataSocial.h"
#include "game/social/API.h"
#include "game/social/GuildQuestManager.h"
#include "game/social/GuildQuestTracking.h"
#include "game/social/SocialManager.h"
#include "game/social/SocialResouces.h"
#include "game/social/WordFilterManager.h"
#include "game/social/screens/GuildQuestButtonController.h"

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

bool SocialManager::IsJoinTeam() {
	return false;
}

void SocialManager::GetMyAvatar(Action<Sprite*> onLoaded) {
	auto table = GameConfigManager::Get<TableUserAvatar>();
	if (const UserAvatarData* avatar = table ? table->GetUserAvatarData(DataManager::Get<DataSocial>()->GetAvatarId()) : nullptr) {
		onLoaded(ResourceManager::LoadUserAvatarSprite(avatar->icon));
	}
}

Sprite* SocialManager::GetMyTeamAvatar() {
	return nullptr;
}

Sprite* SocialResouces::GetProfileAvatarSprite(const std::string& name) {
	return ResourceManager::LoadUserAvatarSprite(name);
}

void SocialResouces::LoadFaceBookOrGoogleAvatar(int, const std::string&, Action<Sprite*>) {}
void WordFilterManager::Init() {}
