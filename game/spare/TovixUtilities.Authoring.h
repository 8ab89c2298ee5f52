#pragma once

#include "game/foundation/RectTransformData.h"

#include <optional>
#include <string>
#include <vector>

class Node;

// For those who build restaurants as scenes: what their files say about places, and where those files lie. Levels don't use it.
namespace Gameplay::TovixUtilities {
	using Rects = std::vector<QuillBarrow::RectTransformData>;
	// Places by the numbers of their objects. Those of objects that weren't asked for are empty.
	using SparseRects = std::vector<std::optional<QuillBarrow::RectTransformData>>;

	// The places of an item's parts, or of the item itself when it has none. An object "Size" is no part.
	Rects GetRectTransformDatas(const Node* go);
	// The item's touch area, or those of its parts up to the first part without one. Nothing when there is none at all.
	std::optional<Rects> GetTouchAreas(const Node* go);
	// The places of an object's children, without touch areas. With a filter only those whose names contain it.
	SparseRects GetAllRectsInsideExcludeTouchAreaGo(const Node* parent, const std::string& getOnlyChildNameContains = {});
	// The same for each part of a collection.
	std::vector<SparseRects> GetRectsOfCollectionItem(const Node* go);
	// The places that an item takes with each upgrade: those of the scene's objects "Plate#1", "Plate#2" ... for "Plate". For
	// each upgrade the parts, for each part its pictures.
	std::vector<std::vector<SparseRects>> GetRectsOfUpgradePositions(const Node* firstUpgrade, bool isCollectionItem);

	// Of which restaurant the scene is: 0 for what all have in common, -1 for none.
	int GetRestFromPackerScene();
	// The folder of that restaurant, with a separator.
	std::string GetRestaurantFolderPath_WS(bool fromResources);
	// The same folders in the working folder of those who build it.
	std::string GetRestaurantFolderPath_IO(int restaurant, bool withSeparator, bool fromResources);

	// "24/12/2026v3": today, and the version's number; or the one that follows an older such text.
	std::string CreateVersionText(int version);
	std::string CreateVersionText(const std::string& oldText);
	// The piece of a file's text that tells its version, with the name before it. Empty when it has none.
	std::string ReadFileVersionRaw(const std::string& text);
}
