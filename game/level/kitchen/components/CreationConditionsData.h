#pragma once

#include "engine/core/Members.h"

#include <string>

// How many parts of an item may be used follows the capacity of an upgrade.
struct CreationConditionsData {
	std::string quantityUpgradeIndexFromItemName; // the item whose upgrade counts; empty: this one
	bool inverse = false;                         // the places that the upgrade leaves free
	bool disableAllIfThatReferenceItemIsNotUnlockedYet = false;
	bool forceUnlockedItemWhenInEndlessMode = false; // with inverse
	RECORD(quantityUpgradeIndexFromItemName, inverse, disableAllIfThatReferenceItemIsNotUnlockedYet, forceUnlockedItemWhenInEndlessMode)

	// How many parts may be used in the level being played.
	int GetCurrentQuantity(const std::string& itemName) const;
};
