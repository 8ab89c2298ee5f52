#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

class HierachyItem;
struct DataRowEndless;

namespace QuillBarrow {
	class SpineController;
}

struct SpineTimeScale {
	std::string animation;
	float timescale = 1;
	RECORD(animation, timescale)
};

struct SpineTimescaleByLevel {
	int level = 0; // the upgrade from 0; in endless levels the step from 1
	std::vector<SpineTimeScale> timeScales;
	RECORD(level, timeScales)
};

// How fast the animations of a kitchen item run, so that food and gauge are done together. A restaurant's configuration
// lists the items; the speeds are worked out from its tables.
struct SpineTimescaleByItem {
	std::string itemName;
	std::string upgradeIndexItem; // whose upgrade counts; empty: its own
	std::vector<SpineTimescaleByLevel> level;
	RECORD(itemName, upgradeIndexItem, level)

	const std::string& GetUpgradeIndexItem() const { return upgradeIndexItem.empty() ? itemName : upgradeIndexItem; }
	// Work the speeds out unless the file gave some: from the item's upgrades, or from the steps of a level without end.
	void UpdateLevels(const HierachyItem* item, const QuillBarrow::SpineController* spineController);
	void UpdateLevels_Endless(const std::vector<DataRowEndless>& steps, const HierachyItem& item, const QuillBarrow::SpineController* spineController);
};
