#pragma once

#include "engine/core/Action.h"

#include <string>

class Sprite;

// The faces of players and the emblems of teams.
class SocialResouces {
public:
	// One of the game's own portraits, by the name in TableUserAvatar. Null when there is none.
	static Sprite* GetProfileAvatarSprite(const std::string& name);
	// The face that a player has chosen: at once, and again when the picture of a connected account arrives. A row that is used
	// again must see whether it still shows the same player.
	static void GetMemberAvatar(int memberId, int avatarId, const std::string& avatarUrl, Action<Sprite*> onLoaded);
	static void GetMyProfileAvatar(Action<Sprite*> onLoaded);
	// The picture of a connected account, downloaded once. Nothing is called back when it can't be had.
	static void LoadFaceBookOrGoogleAvatar(int memberId, const std::string& avatarUrl, Action<Sprite*> onLoaded);

	// A team's emblem. Null when there is none.
	static Sprite* GetTeamAvatarSprite(int avatarId);
};
