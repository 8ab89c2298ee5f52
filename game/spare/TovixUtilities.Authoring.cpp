/*
 * Reads places out of a scene's node tree and builds the folder paths and version texts that
 * belong to it. An item is either one whole or a set of parts, and the functions for places tell
 * these apart by a touch area or a picture in a certain spot. GetRectsOfUpgradePositions collects
 * the numbered places of a scene and leaves each to GetPartsOfUpgrade. The functions keep no
 * state: they work on their arguments, the active scene, the clock and the working folder.
 */
#include "game/spare/TovixUtilities.Authoring.h"

#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/values/Clock.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/level/TovixUtilities.h"

#include <filesystem>

namespace Gameplay::TovixUtilities {
	static constexpr const char* PICTURE_SIGN = "@"; // in the names of pictures that an upgrade moves

	// --- places ---

	static bool HasTouchArea(const Node* go) {
		// A touch area is found only as the last child; at another spot it doesn't count here.
		return go->GetChildCount() > 0 && IsTouchAreaGo(go->GetChildren().back());
	}

	static bool IsPart(const Node* go) {
		return go->name != GO_NAME_SIZE_OF_SERVE_ITEM;
	}

	Rects GetRectTransformDatas(const Node* go) {
		// A touch area of its own makes the item one whole, even when it has other children.
		if (go->GetChildCount() == 0 || HasTouchArea(go)) {
			return {GetRectTransformData(go)};
		}
		Rects rects;
		for (const Node* part : go->GetChildren()) {
			if (IsPart(part)) {
				rects.push_back(GetRectTransformData(part));
			}
		}
		return rects;
	}

	std::optional<Rects> GetTouchAreas(const Node* go) {
		if (HasTouchArea(go)) {
			return Rects{GetRectTransformData(go->GetChildren().back())};
		}
		Rects rects;
		for (const Node* part : go->GetChildren()) {
			if (!IsPart(part)) {
				continue;
			}
			if (!HasTouchArea(part)) {
				// Later parts aren't looked at: if the third of four parts has no touch area, two
				// rects come back.
				break;
			}
			rects.push_back(GetRectTransformData(part->GetChildren().back()));
		}
		return rects.empty() ? std::nullopt : std::optional(rects);
	}

	SparseRects GetAllRectsInsideExcludeTouchAreaGo(const Node* parent, const std::string& getOnlyChildNameContains) {
		SparseRects rects;
		for (const Node* child : parent->GetChildren()) {
			if (!IsTouchAreaGo(child)) {
				bool isWanted = Strings::Contains(child->name, getOnlyChildNameContains);
				// A child that the filter rejects leaves an empty entry, so that the indices still
				// fit the children without touch areas. With "@" as the filter, "a@", "b", "c@"
				// give a place, an empty entry and a place.
				rects.push_back(isWanted ? std::optional(GetRectTransformData(child)) : std::nullopt);
			}
		}
		return rects;
	}

	std::vector<SparseRects> GetRectsOfCollectionItem(const Node* go) {
		// An Image as the first child means that the children are the pictures of a single part.
		// Otherwise each child is a part with pictures of its own.
		if (go->GetChildCount() > 0 && go->GetChild(0)->Get<Image>()) {
			return {GetAllRectsInsideExcludeTouchAreaGo(go)};
		}
		std::vector<SparseRects> parts;
		for (const Node* part : go->GetChildren()) {
			parts.push_back(GetAllRectsInsideExcludeTouchAreaGo(part));
		}
		return parts;
	}

	// A collection whose first child is a Graphic gives one part with its pictures, and a plain
	// item that is a Graphic itself gives one part with one rect. In the other cases each child
	// becomes a part.
	static std::vector<SparseRects> GetPartsOfUpgrade(const Node* place, bool isCollectionItem) {
		const Node* first = place->GetChild(0);
		if (isCollectionItem && first && first->Get<Graphic>()) {
			return {GetAllRectsInsideExcludeTouchAreaGo(place, PICTURE_SIGN)};
		}
		if (!isCollectionItem && place->Get<Graphic>()) {
			return {{GetRectTransformData(place)}};
		}
		std::vector<SparseRects> parts;
		for (const Node* part : place->GetChildren()) {
			parts.push_back(isCollectionItem ? GetAllRectsInsideExcludeTouchAreaGo(part, PICTURE_SIGN) : SparseRects{GetRectTransformData(part)});
		}
		return parts;
	}

	std::vector<std::vector<SparseRects>> GetRectsOfUpgradePositions(const Node* firstUpgrade, bool isCollectionItem) {
		std::vector<std::vector<SparseRects>> upgrades;
		// Counts up from 1 and stops at the first gap: with "Plate#1", "Plate#2" and "Plate#4"
		// only two upgrades are found.
		while (const Node* place = Scenes::Find(firstUpgrade->name + "#" + ToText(upgrades.size() + 1))) {
			upgrades.push_back(GetPartsOfUpgrade(place, isCollectionItem));
		}
		return upgrades;
	}

	// --- folders ---

	int GetRestFromPackerScene() {
		const std::string scene = Scenes::GetActiveName();
		const std::string prefix = "RestaurantPacker-";
		if (scene == "ConfigsPacker") {
			return 0;
		}
		// "RestaurantPacker-12" gives 12. An ending that is no number gives -1, as a foreign scene
		// does.
		return scene.starts_with(prefix) ? ParseInt(scene.substr(prefix.size())).value_or(-1) : -1;
	}

	std::string GetRestaurantFolderPath_WS(bool fromResources) {
		return GetRestaurantFolderPath(GetRestFromPackerScene(), true, fromResources);
	}

	std::string GetRestaurantFolderPath_IO(int restaurant, bool withSeparator, bool fromResources) {
		return Format("{0}/{1}RuntimeData/Downloaded/{2}/{3}{4}{5}", std::filesystem::current_path().string(), fromResources ? "Assets/Resources/" : "",
			RESTAURANT_RESOURCES_FOLDER_NAME, RESTAURANT_RESOURCE_FOLDER_PREFIX, restaurant, withSeparator ? "/" : "");
	}

	// --- versions ---

	std::string CreateVersionText(int version) {
		DateTime today = Clock::Today();
		return Format("{0}/{1}/{2}v{3}", today.Day(), today.Month(), today.Year(), version);
	}

	std::string CreateVersionText(const std::string& oldText) {
		size_t sign = oldText.find('v');
		// Text without a "v" is read as a bare number: "7" leads to v8, just as a text ending in
		// "v7" does.
		std::optional<int> number = ParseInt(sign == std::string::npos ? oldText : oldText.substr(sign + 1));
		// An empty text starts at v0 without a message; an unreadable one is logged and starts at
		// v0, too.
		if (!number && !oldText.empty()) {
			Log::Error("This version has no number: " + oldText);
		}
		return CreateVersionText(number ? *number + 1 : 0);
	}

	std::string ReadFileVersionRaw(const std::string& text) {
		const std::string key = "\"fileVersion\"";
		size_t start = text.find(key);
		// Finds the value's opening quote behind the key and then the closing one. A failed search
		// passes npos on to the end, so one check there covers all three. From {"fileVersion":
		// "v2"} the result is "fileVersion": "v2", with its quotes.
		size_t value = start == std::string::npos ? start : text.find('"', start + key.size());
		size_t end = value == std::string::npos ? value : text.find('"', value + 1);
		return end == std::string::npos ? "" : text.substr(start, end + 1 - start);
	}
}
