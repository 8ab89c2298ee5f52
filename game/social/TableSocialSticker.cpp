#include "game/social/TableSocialSticker.h"

#include "game/data/GameConfigManager.h"

#include <algorithm>

REGISTER_TABLE(TableSocialSticker)

std::shared_ptr<TableSocialSticker> TableSocialSticker::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableSocialSticker>();
	file.Fill(table->config);
	return table;
}

const SocialSticker* TableSocialSticker::Find(int cateId, int stickerId) const {
	auto kind = std::ranges::find(config, cateId, &SocialStickerCate::id);
	if (kind == config.end()) {
		return nullptr;
	}
	auto sticker = std::ranges::find(kind->items, stickerId, &SocialSticker::id);
	return sticker == kind->items.end() ? nullptr : &*sticker;
}
