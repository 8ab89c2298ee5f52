#pragma once

#include "game/data/ConfigText.h"
#include "game/social/SocialSticker.h"

struct SocialStickerCate {
	int id = 0;
	std::string name;
	std::string icon; // of its tab: a picture, or a skeleton
	std::string anim_name;
	STICKER_TYPE type = STICKER_TYPE::IMAGE;
	int paid_pack = 0;
	std::string product_id;
	float price = 0;
	float scale = 1;
	float pos_x = 0;
	float pos_y = 0;
	std::vector<SocialSticker> items;
	RECORD(id, name, icon, anim_name, type, paid_pack, product_id, price, scale, pos_x, pos_y, items)
};

// The stickers of the team's chat, by kinds.
class TableSocialSticker {
	CONFIG_TABLE(TableSocialSticker, "table_social_sticker.json")
	std::vector<SocialStickerCate> config;

	// Null when there is none.
	const SocialSticker* Find(int cateId, int stickerId) const;
};
