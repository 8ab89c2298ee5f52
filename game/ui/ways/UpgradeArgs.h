#pragma once

#include "game/data/UpgradeCfg.h"

#include <memory>

namespace QuillBarrow {
	class AtlasHub;
}

// Tells the upgrade screen what to show.
struct UpgradeArgs {
	int mapId = 0;
	std::shared_ptr<QuillBarrow::AtlasHub> atlasHub; // the pictures of the restaurant's items
	std::shared_ptr<const UpgradeCfg> upgradeCfg;
	UpgradeTab tab = UpgradeTab::Invalid; // Invalid: the first one
	bool playFullEffect = false;
};
