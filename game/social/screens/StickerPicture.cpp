#include "game/social/screens/StickerPicture.h"

#include "engine/core/Node.h"
#include "engine/motion/SkeletonView.h"
#include "engine/scene/Bundle.h"
#include "engine/ui/Image.h"
#include "game/data/ResourceManager.h"
#include "game/social/SocialSticker.h"

bool ShowStickerPicture(const SocialSticker& sticker, Ref<Image> image, Ref<SkeletonView> skeleton) {
	const bool isStill = sticker.type == STICKER_TYPE::IMAGE;
	Sprite* picture = isStill ? ResourceManager::LoadChatStickerSprite(sticker.resource) : nullptr;
	SkeletonAsset* moving = isStill ? nullptr : ResourceManager::LoadChatStickerSkeleton(sticker.resource);
	image->node->SetActive(picture);
	skeleton->node->SetActive(moving);
	const Vector2 place(sticker.pos_x, sticker.pos_y);
	image->node->SetAnchoredPosition(place);
	skeleton->node->SetAnchoredPosition(place);
	if (picture) {
		image->SetSprite(picture);
	}
	if (moving) {
		skeleton->node->SetLocalScale(sticker.scale);
		skeleton->SetFirstAnimation(sticker.anim_name);
		skeleton->SetData(moving->data, moving->atlas);
	}
	return picture || moving;
}
