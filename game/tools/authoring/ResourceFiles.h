#pragma once

#include "engine/core/Component.h"
#include "game/level/kitchen/ResourceFilesData.h"

// On each item of a scene in which a restaurant is built: what it will be drawn from.
class ResourceFiles : public Component {
public:
	ResourceFilesData data{.atlasName = "Atlas", .upgradesNumber = 1};

	// All items around this one get the atlas of the restaurant whose number is on the clipboard.
	void SetAllFromClipboard();

	COMPONENT(ResourceFiles, Component, data)
	OPERATIONS(SetAllFromClipboard)
};

// Renames atlases and bundles of all items in the scenes.
class ReplaceResource : public Component {
public:
	std::string atlasNameFrom;
	std::string upgradeNameFrom;
	std::string atlasNameReplace;
	std::string upgradeNameReplace;

	void Replace();

	COMPONENT(ReplaceResource, Component, atlasNameFrom, upgradeNameFrom, atlasNameReplace, upgradeNameReplace)
	OPERATIONS(Replace)
};
