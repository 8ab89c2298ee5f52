#pragma once

#include "game/data/ConfigText.h"

struct UserAvatarData {
	static constexpr int ACCOUNT_PICTURE = -1; // the one that the player has on the social network

	int id = 0;
	std::string icon; // the sprite
	RECORD(id, icon)
};

// The pictures that a player can choose as an avatar.
class TableUserAvatar {
	CONFIG_TABLE(TableUserAvatar, "table_user_avatar.json")
	std::vector<UserAvatarData> config;

	// Null when there is none.
	const UserAvatarData* GetUserAvatarData(int avatardId) const;
};
