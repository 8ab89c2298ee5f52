#pragma once

#include "engine/core/Action.h"
#include "game/level/kitchen/components/CollectionItemData.h"

#include <map>
#include <memory>

class Image;
class Node;
class Sprite;

// The pictures of one part of a collection item. Its state says which of them are seen.
class ImageCollection {
public:
	// Makes an image for each piece below the parent.
	ImageCollection(Node* parent, const std::vector<CollectionItemPieceInfo>& pieces, std::shared_ptr<const std::map<std::string, std::vector<bool>>> states);

	// Empty before the first one.
	const std::string& GetState() const { return State; }
	// True when it was in another one. Raises an error when there is no such state.
	bool Update(const std::string& state);
	// The places and the pictures of all pieces, in their order.
	void Update(const std::vector<QuillBarrow::RectTransformData>& rects);
	void Update(const std::vector<Ref<Sprite>>& sprites);
	void AddOnChangeStateAction(Action<> action) { onChangeState.Add(std::move(action)); }

private:
	std::vector<Ref<Image>> images;
	std::shared_ptr<const std::map<std::string, std::vector<bool>>> collectionStates; // shared by all parts of the item
	Listeners<> onChangeState;
	std::string State;
};
