#pragma once

#include "engine/core/Action.h"

#include <string>

class Sprite;

// The faces of players and the emblems of teams.
class SocialResouces {
public:
	// One of the game's own portraits, by the name in TableUserAvatar. Null when there is none.
	static Sprite* GetProfileAvatarSprite(const std::string& name);
	// The picture of a connected account, downloaded once. Nothing is called back when it can't be had.
	static void LoadFaceBookOrGoogleAvatar(int memberId, const std::string& avatarUrl, Action<Sprite*> onLoaded);
};
