#pragma once

// How an item stands on the upgrade screen.
enum class UPGRADE_STATE : int {
	LOCK, // it hasn't come to the restaurant yet
	FULL,
	AVAILABLE,
	COUNT_DOWN, // its new level is on its way
	NOT_CLAIM,  // and here it waits in its parcel
};
