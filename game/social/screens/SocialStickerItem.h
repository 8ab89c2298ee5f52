#pragma once

#include "engine/core/Component.h"
#include "game/social/TableSocialSticker.h"

#include <vector>

class Button;
class Image;
class SkeletonView;

// A sticker to choose.
class SocialStickerItem : public Component {
public:
	void Init(const SocialSticker& sticker);
	const SocialSticker& Get() const { return data; }
	void OnSelect();

protected:
	void OnCreate() override;

private:
	SocialSticker data;
	Ref<SkeletonView> skeletonGraphic;
	Ref<Image> imgIcon;
	Ref<Button> btn;

	COMPONENT(SocialStickerItem, Component, skeletonGraphic, imgIcon, btn)
};

// A row of the panel, with a cell for each column.
class StickerItemRow : public Component {
public:
	std::vector<Ref<SocialStickerItem>> stickerItems;

	COMPONENT(StickerItemRow, Component, stickerItems)
};

// The tab of a kind of stickers.
class SocialStickerCateItem : public Component {
public:
	void Init(const SocialStickerCate& kind);
	const SocialStickerCate& Get() const { return data; }
	void OnSelect();
	void OnDeselect();

protected:
	void OnCreate() override;

private:
	SocialStickerCate data;
	Ref<SkeletonView> skeletonGraphic;
	Ref<Image> imgIcon;
	Ref<Image> imgBG;
	Ref<Button> btnChoose;

	COMPONENT(SocialStickerCateItem, Component, skeletonGraphic, imgIcon, imgBG, btnChoose)
};
