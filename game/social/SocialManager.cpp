#include "game/social/SocialManager.h"

#include "game/data/DataManager.h"
#include "game/server/DataSocial.h"
#include "game/social/SocialResouces.h"

bool SocialManager::IsJoinTeam() {
	return m_teamData && m_teamData->join_status == 0;
}

void SocialManager::GetMemberAvatar(int memberId, int avatarId, const std::string& avatarUrl, Action<Sprite*> onLoaded) {
	SocialResouces::GetMemberAvatar(memberId, avatarId, avatarUrl, onLoaded);
}

void SocialManager::GetMyAvatar(Action<Sprite*> onLoaded) {
	SocialResouces::GetMyProfileAvatar(onLoaded);
}

Sprite* SocialManager::GetMyTeamAvatar() {
	return m_teamData ? SocialResouces::GetTeamAvatarSprite(m_teamData->avatar_id) : nullptr;
}
