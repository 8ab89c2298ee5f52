#include "game/social/screens/SocialStickerItem.h"

#include "engine/motion/SkeletonView.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/social/screens/SocialStickerController.h"
#include "game/social/screens/StickerPicture.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(SocialStickerItem)
REGISTER(StickerItemRow)
REGISTER(SocialStickerCateItem)

// --- a sticker ---

void SocialStickerItem::OnCreate() {
	btn->onClick.Add(this, &SocialStickerItem::OnSelect);
}

void SocialStickerItem::Init(const SocialSticker& sticker) {
	data = sticker;
	ShowStickerPicture(sticker, imgIcon, skeletonGraphic);
}

void SocialStickerItem::OnSelect() {
	AudioManager::PlaySoundBtn();
	SocialStickerController::Instance()->OnStickerSelect(this);
}

// --- a tab ---

void SocialStickerCateItem::OnCreate() {
	btnChoose->onClick.Add(Action<>(this, [this] {
		AudioManager::PlaySoundBtn();
		OnSelect();
	}));
}

void SocialStickerCateItem::Init(const SocialStickerCate& kind) {
	data = kind;
	const SocialSticker picture{.type = kind.type, .resource = kind.icon, .scale = kind.scale, .pos_x = kind.pos_x, .pos_y = kind.pos_y, .anim_name = kind.anim_name};
	ShowStickerPicture(picture, imgIcon, skeletonGraphic);
}

void SocialStickerCateItem::OnSelect() {
	SocialStickerController::Instance()->OnCateSelect(this);
	imgBG->node->SetActive(true);
}

void SocialStickerCateItem::OnDeselect() {
	imgBG->node->SetActive(false);
}
