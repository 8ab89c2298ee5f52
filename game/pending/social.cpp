#include "game/data/ResourceManager.h"
#include "game/social/GuildQuestTracking.h"
#include "game/social/SocialManager.h"
#include "game/social/SocialResouces.h"

void SocialHelper::CountLevelWinAutoPopupInvite() {}

namespace Social::Guild {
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

Sprite* SocialResouces::GetProfileAvatarSprite(const std::string& name) {
	return ResourceManager::LoadUserAvatarSprite(name);
}

void SocialResouces::LoadFaceBookOrGoogleAvatar(int, const std::string&, Action<Sprite*>) {}
