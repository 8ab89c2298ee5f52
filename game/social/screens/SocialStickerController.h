#pragma once

#include "game/foundation/OfPlayer.h"
#include "game/social/SocialSticker.h"
#include "game/ui/popups/UIPopWindows.h"

#include <optional>
#include <vector>

class ListRow;
class ListView;
class ScrollView;
class SocialStickerCateItem;
class SocialStickerItem;

// The stickers for the team's chat. A tap on one chooses it and closes the panel; then the chat sends it.
class SocialStickerController : public UIPopWindows {
public:
	static Ref<SocialStickerController> Instance() { return instance; }

	// The chosen sticker, and its category. Without a connection they stay chosen, and are sent when the panel closes next.
	static inline OfPlayer<std::optional<SocialSticker>> selectedSocialSticker;
	static inline OfPlayer<int> selectedStickerCate{-1};
	static void Reset();

	void OnShow() override;
	void OnCateSelect(SocialStickerCateItem* item);
	void OnStickerSelect(SocialStickerItem* item);

protected:
	void OnCreate() override;

private:
	void Init();
	ListRow* OnGetItemByIndex(ListView* list, int rowIndex);

	static inline Ref<SocialStickerController> instance;
	static constexpr int itemCountPerRow = 7;

	std::vector<Ref<SocialStickerCateItem>> listCateItems;
	Ref<SocialStickerCateItem> selectedCateItem;

	Ref<SocialStickerCateItem> socialStickerCateItem;
	Ref<ListView> scrollStickers;
	Ref<ScrollView> scrollStickerCates;

	COMPONENT(SocialStickerController, UIPopWindows, socialStickerCateItem, scrollStickers, scrollStickerCates)
};
