#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

struct SpineStateByUpgradeLevelInfo {
	int upgradeLevelIndex = 0; // from 0
	std::string animationName;
	bool isLoop = true;
	int otherItemUpgradeIndex = 0; // counts only with baseOnOtherItemUpgradeLevel
	RECORD(upgradeLevelIndex, animationName, isLoop, otherItemUpgradeIndex)
};

// The animation with which a part appears, by upgrade.
struct CreationSpineStateData {
	std::string upgradeIndexFromItemName; // empty: this item's own upgrade
	bool baseOnOtherItemUpgradeLevel = false;
	std::string baseOnOtherItem;
	std::vector<SpineStateByUpgradeLevelInfo> creationStates; // at least one
	bool notClearTrack = false; // goes over from what the part showed before
	RECORD(upgradeIndexFromItemName, baseOnOtherItemUpgradeLevel, baseOnOtherItem, creationStates, notClearTrack)
};
