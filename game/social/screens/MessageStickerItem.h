#pragma once

#include "game/social/screens/MessageItemBase.h"

class SkeletonView;

// A sticker that somebody sends. Without its picture, its name is shown.
class MessageStickerItem : public MessageItemBase {
public:
	void UpdateUi() override;

private:
	void HideSticker();

	Ref<Text> txtMsg;
	Ref<Text> txtSender;
	Ref<SkeletonView> skeletonSticker;
	Ref<Image> imgSticker;

	COMPONENT(MessageStickerItem, MessageItemBase, txtMsg, txtSender, skeletonSticker, imgSticker)
};
