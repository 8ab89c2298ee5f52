#include "game/social/SocialHelper.h"

#include "game/server/DataLoginUtils.h"
#include "game/social/SocialManager.h"
#include "game/social/TeamData.h"

bool SocialHelper::HasJoinTeam() {
	return SocialManager::IsJoinTeam();
}

bool SocialHelper::IsLeader() {
	return HasJoinTeam() && SocialManager::m_teamData->owner_id == DataLoginUtils::GetSyncUserId();
}

bool SocialHelper::IsModerator() {
	return HasJoinTeam() && SocialManager::m_teamData->member_role == 1;
}

bool SocialHelper::IsLeaderOrModerator() {
	return IsLeader() || IsModerator();
}
