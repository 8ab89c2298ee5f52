#pragma once

// Decides when the map reminds of upgrades.
class UpgradeUtils {
public:
	static void OnWinCount(int restaurant);
	static void OnLoseCount(int restaurant);
	static void ResetLoseCount(int restaurant);
};
