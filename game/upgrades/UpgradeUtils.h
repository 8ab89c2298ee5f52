#pragma once

#include "game/upgrades/UpgradeCfg.h"

// Decides when the map reminds of upgrades.
class UpgradeUtils {
public:
	static void OnWinCount(int restaurant);
	static void OnLoseCount(int restaurant);
	static void ResetLoseCount(int restaurant);

	// Something can be upgraded, and with needCheckCoinGem also paid, on this tab. -1: on any.
	static bool CanMakeUpgrade(int resId, int upgradeType, bool needCheckCoinGem);
	// The same at any price, or something of the tab is on its way.
	static bool CanMakeUpgradeOrHasDeliveringItem(int restId, UpgradeTab tab);
};
