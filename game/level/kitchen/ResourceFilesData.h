#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

class Node;

// What a kitchen item is drawn from: a template with a skeleton, a sprite of the restaurant's atlas, or a picture of its own.
struct ResourceFilesData {
	std::string uniqueItemName;  // by which everybody calls the item
	std::string atlasName;
	int upgradesNumber = 1;      // how many looks it has
	std::string atlasSpriteName; // when it isn't the item's name
	std::string spineBundleName; // the same
	bool isImage = false;
	RECORD(uniqueItemName, atlasName, upgradesNumber, atlasSpriteName, spineBundleName, isImage)

	bool IsAtlas() const { return !atlasName.empty(); }
	bool IsSpine() const { return !isImage && atlasName.empty(); }
	const std::string& GetSpineBundleName() const { return spineBundleName.empty() ? uniqueItemName : spineBundleName; }
	static bool Validate(const ResourceFilesData& data);

	// --- for those who build restaurants ---
	// The item is drawn from the restaurant's one atlas, and has one look.
	void ForceSetAltasBundle(int rest, const Node* item);

	// --- nothing calls these yet ---
	// Takes the object's name. Raises an error when it has a skeleton, but no bundle is named for it.
	void SetInfo(const Node* item);
};

// A restaurant's file "Restaurant": its kitchen, in the order in which it is built.
struct ResourceFilesDataList {
	std::string dbVersion;
	std::vector<ResourceFilesData> items;
	RECORD(dbVersion, items)
};
