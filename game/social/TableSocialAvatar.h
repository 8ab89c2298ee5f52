#pragma once

#include "game/data/ConfigText.h"

struct SocialAvatarData {
	int id = 0;
	std::string icon; // the sprite
	RECORD(id, icon)
};

// The emblems that a team can have, as they are offered.
class TableSocialAvatar {
	CONFIG_TABLE(TableSocialAvatar, "table_social_avatar.json")
	std::vector<SocialAvatarData> config;

	// Null when there is none.
	const SocialAvatarData* Find(int id) const;
};
