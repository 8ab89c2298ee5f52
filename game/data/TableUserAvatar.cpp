#include "game/data/TableUserAvatar.h"

#include "game/data/GameConfigManager.h"

#include <algorithm>

REGISTER_TABLE(TableUserAvatar)

std::shared_ptr<TableUserAvatar> TableUserAvatar::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableUserAvatar>();
	file.Fill(table->config);
	return table;
}

const UserAvatarData* TableUserAvatar::GetUserAvatarData(int avatardId) const {
	auto avatar = std::find_if(config.begin(), config.end(), [avatardId](const UserAvatarData& row) { return row.id == avatardId; });
	return avatar == config.end() ? nullptr : &*avatar;
}
