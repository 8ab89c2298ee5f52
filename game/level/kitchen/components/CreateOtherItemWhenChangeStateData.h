#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

// When an animation of this item starts or completes, parts of another item appear.
struct CreateItemWhenChangeSpineStateInfo {
	std::string ownerAnimationName; // empty: any
	bool createWhenComplete = true; // false: when it starts
	std::string createItemName;
	int quantity = 1; // at most
	bool baseOnUpgrade = false; // only while the item named here has this upgrade
	std::string baseOnUpgradeOfItemName;
	int baseOnUpgradeIndex = 0;
	RECORD(ownerAnimationName, createWhenComplete, createItemName, quantity, baseOnUpgrade, baseOnUpgradeOfItemName, baseOnUpgradeIndex)
};

struct CreateOtherItemWhenChangeStateData {
	std::vector<CreateItemWhenChangeSpineStateInfo> states;
	RECORD(states)
};
