#pragma once

// How an item stands on the upgrade screen.
enum class UPGRADE_STATE : int {
	LOCK, // it hasn't come to the restaurant yet
	FULL,
	AVAILABLE,
	COUNT_DOWN, // its new level is on its way
	NOT_CLAIM,  // its new level has arrived, and waits in its parcel
};
