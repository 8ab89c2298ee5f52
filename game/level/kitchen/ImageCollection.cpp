/*
 * Builds one image per piece under a parent node and shows or hides them by a table that maps each
 * state to a list of flags. Images, flags, places and sprites are matched by index alone, so all
 * these lists must follow the order of the pieces.
 */
#include "game/level/kitchen/ImageCollection.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "game/foundation/ExceptionMan.h"
#include "game/foundation/Utilities.Nodes.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/TovixUtilities.h"

using GlobalQuills::ExceptionMan::GetException_File;

ImageCollection::ImageCollection(Node* parent, const std::vector<CollectionItemPieceInfo>& pieces, std::shared_ptr<const std::map<std::string, std::vector<bool>>> states)
	: collectionStates(std::move(states)) {
	for (const CollectionItemPieceInfo& piece : pieces) {
		if (piece.pieceName.empty()) {
			throw GetException_File(LoadRestaurantManager::ItemsFilepath, "ImageCollection", "Pieace name must be valid!", piece.atlasName);
		}
		Node* go = QuillBarrow::Utilities::CreateRectTransformGo(piece.pieceName, parent);
		Image* image = go->Get<Image>();
		if (!image) {
			image = go->Add<Image>();
		}
		image->SetTappable(false);
		images.push_back(image);
	}
	// The touch area lies above the pieces: HierachyItemPart::AddClickEvents takes the last child for it.
	Node* first = parent->GetChild(0);
	// New pieces are added behind the children already there, so an earlier touch area is found at
	// the front.
	if (first && Gameplay::TovixUtilities::IsTouchAreaGo(first)) {
		first->SetAsLast();
	}
}

bool ImageCollection::Update(const std::string& state) {
	if (state == State) {
		return false;
	}
	State = state;
	auto visible = collectionStates->find(state);
	if (visible == collectionStates->end() || visible->second.empty()) {
		throw GetException_File(LoadRestaurantManager::ItemsFilepath, "IC - Not found state", state, collectionStates->size());
	}
	for (size_t i = 0; i < images.size(); i++) {
		// For three pieces, the flags true, false, true hide only the second. A list shorter than
		// the pieces raises an error from at; extra flags are ignored.
		images[i]->node->SetActive(visible->second.at(i));
	}
	// Raised last, so listeners find the new state and its pictures in place.
	onChangeState.Raise();
	return true;
}

void ImageCollection::Update(const std::vector<QuillBarrow::RectTransformData>& rects) {
	for (size_t i = 0; i < images.size(); i++) {
		rects.at(i).ApplyToGo(images[i]->node);
	}
}

void ImageCollection::Update(const std::vector<Ref<Sprite>>& sprites) {
	for (size_t i = 0; i < images.size(); i++) {
		images[i]->SetSprite(sprites.at(i));
	}
}
