#pragma once

#include "engine/core/Members.h"

#include <optional>
#include <string>

// How far the player has come with one kitchen item.
struct ModelUpgradeData {
	ModelUpgradeData() = default;
	ModelUpgradeData(int id, int lvl, int eff = 0) : id(id), lvl(lvl), eff(eff) {}

	int id = 0;
	int lvl = 0;   // the level bought, also while it is being delivered; 1: never upgraded
	int eff = 0;   // 1: the upgrade screen has shown that it became available
	int effgp = 0; // 1: its first appearance in a level was shown
	std::optional<std::string> timedv; // when the last delivery arrives, in local time; absent when there was none
	int claimdv = 0; // 1: the delivery was claimed
	int forcedv = 0; // 1: the delivery was finished early
	RECORD(id, lvl, eff, effgp, timedv, claimdv, forcedv)

	// A delivery is on its way.
	bool IsCountdown() const;
};
