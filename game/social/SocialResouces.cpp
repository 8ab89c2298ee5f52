#include "game/social/SocialResouces.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/ResourceManager.h"
#include "game/data/TableUserAvatar.h"
#include "game/server/DataLoginUtils.h"
#include "game/server/DataSocial.h"

Sprite* SocialResouces::GetProfileAvatarSprite(const std::string& name) {
	return ResourceManager::LoadUserAvatarSprite(name);
}

static Sprite* GetPortrait(int avatarId) {
	constexpr int USUAL = 1;
	auto table = GameConfigManager::Get<TableUserAvatar>();
	const UserAvatarData* portrait = table ? table->GetUserAvatarData(avatarId) : nullptr;
	if (table && !portrait) {
		portrait = table->GetUserAvatarData(USUAL);
	}
	return portrait ? SocialResouces::GetProfileAvatarSprite(portrait->icon) : nullptr;
}

void SocialResouces::GetMemberAvatar(int memberId, int avatarId, const std::string& avatarUrl, Action<Sprite*> onLoaded) {
	if (avatarId >= 0) {
		onLoaded(GetPortrait(avatarId));
	} else if (avatarUrl.empty()) {
		onLoaded(GetPortrait(-1));
	} else {
		onLoaded(GetPortrait(0)); // until the picture is there
		LoadFaceBookOrGoogleAvatar(memberId, avatarUrl, onLoaded);
	}
}

void SocialResouces::GetMyProfileAvatar(Action<Sprite*> onLoaded) {
	auto* social = DataManager::Get<DataSocial>();
	GetMemberAvatar(DataLoginUtils::GetSyncUserId(), social->GetAvatarId(), social->GetAvatarUrl(), onLoaded);
}
