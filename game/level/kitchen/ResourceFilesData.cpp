/*
 * Checks the record that says what an item is drawn from, and fills it in for an item that uses a
 * restaurant's atlas.
 */
#include "game/level/kitchen/ResourceFilesData.h"

#include "engine/core/Node.h"
#include "engine/values/Format.h"
#include "game/level/TovixUtilities.h"

bool ResourceFilesData::Validate(const ResourceFilesData& data) {
	// A picture of its own and an atlas exclude each other; having neither is allowed and means a
	// skeleton.
	return !data.uniqueItemName.empty() && !(data.isImage && data.IsAtlas()) && data.upgradesNumber > 0;
}

void ResourceFilesData::ForceSetAltasBundle(int rest, const Node* item) {
	bool hasSkeleton = Gameplay::TovixUtilities::IsSpineItem(item);
	std::string atlas = "Atlas" + ToText(rest);
	// Restaurant 7 gives "Atlas7", put in just one of the two fields: an empty atlasName is what
	// lets IsSpine be true.
	atlasName = hasSkeleton ? "" : atlas;
	spineBundleName = hasSkeleton ? atlas : "";
	upgradesNumber = 1;
}

// --- nothing calls these yet ---

void ResourceFilesData::SetInfo(const Node* item) {
	uniqueItemName = item->name;
	if (Gameplay::TovixUtilities::IsSpineItem(item) && spineBundleName.empty()) {
		throw Error("This is a spine item but spineBundleName is null? " + item->name);
	}
}
