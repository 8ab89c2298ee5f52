#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

// What one item of the kitchen does, as texts: a tag for each kind of component, and its record beside it.
struct ComponentData {
	std::vector<std::string> types;
	std::vector<std::string> datas;
	RECORD(types, datas)

	// Whether there is a record for each tag.
	static bool Validate(const ComponentData& data);
};

struct ItemComponent {
	std::string item; // for the reader's eye: the order decides
	std::string data; // a ComponentData, as text
	RECORD(item, data)
};

// A restaurant's file "Items": its kitchen, in the order of its list of resources.
struct ItemsFile {
	std::string dbVersion;
	std::vector<ItemComponent> items;
	RECORD(dbVersion, items)
};
