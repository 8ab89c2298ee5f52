#include "game/social/TableSocialAvatar.h"

#include "game/data/GameConfigManager.h"

#include <algorithm>

REGISTER_TABLE(TableSocialAvatar)

std::shared_ptr<TableSocialAvatar> TableSocialAvatar::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableSocialAvatar>();
	file.Fill(table->config);
	return table;
}

const SocialAvatarData* TableSocialAvatar::Find(int id) const {
	auto emblem = std::ranges::find(config, id, &SocialAvatarData::id);
	return emblem == config.end() ? nullptr : &*emblem;
}
