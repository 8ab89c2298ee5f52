#include "game/social/screens/SocialStickerController.h"

#include "engine/ui/ListView.h"
#include "game/data/GameConfigManager.h"
#include "game/social/screens/SocialStickerItem.h"

REGISTER(SocialStickerController)

void SocialStickerController::OnCreate() {
	Base::OnCreate();
	if (instance) {
		node->Destroy();
	} else {
		instance = this;
	}
}

void SocialStickerController::Reset() {
	selectedSocialSticker.reset();
	selectedStickerCate = -1;
}

void SocialStickerController::OnShow() {
	Base::OnShow();
	if (listCateItems.empty()) {
		Init();
	}
}

void SocialStickerController::Init() {
	auto table = GameConfigManager::Get<TableSocialSticker>();
	for (const SocialStickerCate& kind : table ? table->config : std::vector<SocialStickerCate>()) {
		Node* item = socialStickerCateItem->node->Clone(scrollStickerCates->GetContent());
		item->SetActive(true);
		listCateItems.push_back(item->Get<SocialStickerCateItem>());
		listCateItems.back()->Init(kind);
	}
	if (!listCateItems.empty()) {
		listCateItems.front()->OnSelect();
	}
	scrollStickerCates->SetHorizontalPosition(0);
}

void SocialStickerController::OnCateSelect(SocialStickerCateItem* item) {
	selectedCateItem = item;
	for (const Ref<SocialStickerCateItem>& other : listCateItems) {
		if (other->Get().id != item->Get().id) {
			other->OnDeselect();
		}
	}
	const int rows = (int(item->Get().items.size()) + itemCountPerRow - 1) / itemCountPerRow;
	scrollStickers->Show(rows, this, &SocialStickerController::OnGetItemByIndex, true);
}

ListRow* SocialStickerController::OnGetItemByIndex(ListView* list, int rowIndex) {
	if (rowIndex < 0) {
		return nullptr;
	}
	ListRow* row = list->NewRow("sticker_item_row");
	const std::vector<SocialSticker>& stickers = selectedCateItem->Get().items;
	size_t index = size_t(rowIndex) * itemCountPerRow;
	const Ref<StickerItemRow> cells = row->node->Get<StickerItemRow>();
	for (const Ref<SocialStickerItem>& cell : cells->stickerItems) {
		cell->node->SetActive(index < stickers.size());
		if (index < stickers.size()) {
			cell->Init(stickers[index]);
		}
		index++;
	}
	return row;
}

void SocialStickerController::OnStickerSelect(SocialStickerItem* item) {
	selectedSocialSticker = item->Get();
	selectedStickerCate = selectedCateItem->Get().id;
	OnClickBtnClose();
}
