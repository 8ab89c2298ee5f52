#pragma once

#include "engine/core/Action.h"
#include "engine/drawing/Sprite.h"
#include "game/foundation/OfPlayer.h"
#include "game/foundation/SingletonPersistent.h"

#include <map>
#include <string>

struct MemberData;

// The faces of players and the emblems of teams. Its source file lies in game/social.
class SocialResouces : public SingletonPersistent<SocialResouces> {
public:
	// One of the game's own portraits, by the name in TableUserAvatar; the usual one when there is none.
	static Sprite* GetProfileAvatarSprite(const std::string& name);
	// The face that a player has chosen: at once, and again when the picture of a connected account arrives. A row that is used
	// again must see whether it still shows the same player.
	static void GetMemberAvatar(int memberId, int avatarId, const std::string& avatarUrl, Action<Sprite*> onLoaded);
	static void GetMemberAvatar(const MemberData& data, Action<Sprite*> onLoaded);
	static void GetMyProfileAvatar(Action<Sprite*> onLoaded);
	// One of the game's own, by its number.
	static void LoadLocalAvatar(int memberId, int avatarId, Action<Sprite*> onLoaded);
	// The picture of a connected account, downloaded once. Nothing is called back when it can't be had.
	static void LoadFaceBookOrGoogleAvatar(int memberId, const std::string& avatarUrl, Action<Sprite*> onLoaded);

	// A team's emblem, by its number or the picture's name; the usual one when there is none.
	static Sprite* GetTeamAvatarSprite(int avatarId);
	static Sprite* GetTeamAvatarSprite(const std::string& iconName);
	// Of the player's own team.
	static Sprite* GetCurrentTeamAvatar();

	static Sprite* GetDefaultTeamAvatar();
	static Sprite* GetDefaultUserAvatar();

	// Pictures of accounts, by the digests of their addresses. They go with the scene.
	static void CacheAvatarDict(const std::string& avatarUrl, Sprite* sprite);
	static void ClearAvatarCache();

private:
	static inline OfPlayer<std::map<std::string, Ref<Sprite>>> dictUserProfileAvatars;
	Ref<Sprite> defaultTeamAvatar;
	std::string defaultUserAvatar; // by its name: the portraits are loaded once somebody needs them

	COMPONENT(SocialResouces, SingletonPersistent<SocialResouces>, defaultTeamAvatar, defaultUserAvatar)
};
