#include "game/level/kitchen/HierachyItem.h"

#include "engine/drawing/Sprite.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/TovixUtilities.h"
#include "game/level/kitchen/ImageCollection.h"
#include "game/level/kitchen/RestaurantController.h"

#include <algorithm>

bool HierachyItem::IsCollecitonItem() const {
	return container_s->collectionItemData.has_value();
}

void HierachyItem::Setup_CollectionItem() {
	if (!IsCollecitonItem()) {
		return;
	}
	auto states = std::make_shared<const std::map<std::string, std::vector<bool>>>(GenerateCollectionStates());
	container_s->collectionItemData->definitions.clear();
	for (const auto& part : parts) {
		part->GenerateImageColllection(container_s->collectionItemData->pieces, states);
	}
	UpdateSpritesForCollection();
	UpdateRectsForCollection();
}

// For each state, which pieces are seen.
std::map<std::string, std::vector<bool>> HierachyItem::GenerateCollectionStates() const {
	std::map<std::string, std::vector<bool>> states;
	for (const CollectionStateDefinition& definition : container_s->collectionItemData->definitions) {
		std::vector<bool> visible;
		for (const CollectionItemPieceInfo& piece : container_s->collectionItemData->pieces) {
			visible.push_back(std::ranges::find(definition.pieaceNames, piece.pieceName) != definition.pieaceNames.end());
		}
		states[definition.stateName] = visible;
	}
	return states;
}

void HierachyItemPart::GenerateImageColllection(const std::vector<CollectionItemPieceInfo>& pieces, std::shared_ptr<const std::map<std::string, std::vector<bool>>> states) {
	collection = std::make_unique<ImageCollection>(go_s, pieces, std::move(states));
}

std::vector<Ref<Sprite>> HierachyItem::GetUpdatedSpritesForCollection() const {
	std::vector<Ref<Sprite>> sprites;
	for (const CollectionItemPieceInfo& piece : container_s->collectionItemData->pieces) {
		const std::string& upgraded = piece.upgradeIndexFromItem;
		std::string name = upgraded.empty() ? piece.atlasName : Gameplay::TovixUtilities::GetSubfixedName(piece.atlasName, upgraded);
		sprites.push_back(LoadRestaurantManager::Instance()->GetAtlasSprite(controller_s->Restaurant, name));
	}
	return sprites;
}

void HierachyItem::UpdateSpritesForCollection() {
	if (!IsCollecitonItem()) {
		return;
	}
	std::vector<Ref<Sprite>> sprites = GetUpdatedSpritesForCollection();
	for (const auto& part : parts) {
		part->collection->Update(sprites);
	}
}

void HierachyItem::UpdateRectsForCollection() {
	if (!IsCollecitonItem()) {
		return;
	}
	for (const auto& part : parts) {
		std::vector<QuillBarrow::RectTransformData> rects;
		for (size_t piece = 0; piece < container_s->collectionItemData->pieces.size(); piece++) {
			rects.push_back(controller_s->GetRect_Piece(*container_s, part->SiblingIndex, int(piece)));
		}
		part->collection->Update(rects);
	}
}

void HierachyItem::Setup_ImageByLevelData() {
	if (!container_s->imageByLevel) {
		return;
	}
	onSetupLevelActions.Add(this, [this] {
		Sprite* sprite = LoadRestaurantManager::Instance()->GetAtlasSprite(controller_s->Restaurant, container_s->imageByLevel->GetImageName());
		for (const auto& part : parts) {
			part->UpdateSprite(sprite);
		}
	});
}
