#pragma once

// The upgrade screen.
class UpgradeController {
public:
	// The player has got far enough to upgrade the kitchen.
	static bool IsUnlockUpgrade();
};
