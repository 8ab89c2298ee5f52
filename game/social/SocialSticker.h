#pragma once

#include "engine/core/EnumNames.h"
#include "engine/core/Members.h"

#include <string>

enum class STICKER_TYPE : int {
	IMAGE, // a picture
	SPINE, // a skeleton that moves
};

// A picture that says it all, for the team's chat.
struct SocialSticker {
	int id = 0; // within its category
	STICKER_TYPE type = STICKER_TYPE::IMAGE;
	std::string resource; // the picture, or the skeleton
	float scale = 1;
	float pos_x = 0;
	float pos_y = 0;
	std::string anim_name; // of a skeleton
	RECORD(id, type, resource, scale, pos_x, pos_y, anim_name)
};
