/*
 * Treats every item as not being part of a collection. Setup steps do nothing, and the sprite and
 * state queries return empty containers, which a caller can loop over without a special case.
 */
#include "game/kitchen/HierachyItem.h"
#include "game/kitchen/ImageCollection.h"

void HierachyItem::Setup_CollectionItem() {}
void HierachyItem::Setup_ImageByLevelData() {}
void HierachyItem::UpdateSpritesForCollection() {}
void HierachyItem::UpdateRectsForCollection() {}
void HierachyItemPart::GenerateImageColllection(const std::vector<CollectionItemPieceInfo>&, std::shared_ptr<const std::map<std::string, std::vector<bool>>>) {}

bool HierachyItem::IsCollecitonItem() const {
	return false;
}

std::vector<Ref<Sprite>> HierachyItem::GetUpdatedSpritesForCollection() const {
	return {};
}

std::map<std::string, std::vector<bool>> HierachyItem::GenerateCollectionStates() const {
	return {};
}

bool ImageCollection::Update(const std::string&) {
	return false;
}
