#pragma once

#include "game/foundation/RectTransformData.h"

#include <optional>
#include <string>
#include <vector>

class Node;

// For those who build restaurants as scenes: what their files say about places, and where those files lie. Levels don't use it.
namespace Gameplay::TovixUtilities {
	using Rects = std::vector<QuillBarrow::RectTransformData>;
	// Some stay empty, so that the others keep their numbers.
	using SparseRects = std::vector<std::optional<QuillBarrow::RectTransformData>>;

	// Of an item's parts, or of the item itself when it has none. An object "Size" isn't one.
	Rects GetRectTransformDatas(const Node* go);
	// Of the item, or of each of its parts up to the first that has none. Nothing when there is no such area.
	std::optional<Rects> GetTouchAreas(const Node* go);
	// Of its children but for touch areas; with a filter only of those whose names hold it.
	SparseRects GetAllRectsInsideExcludeTouchAreaGo(const Node* parent, const std::string& getOnlyChildNameContains = {});
	// What each part of a collection is made of.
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
