#pragma once

#include "game/level/kitchen/components/SpineState.h"

#include <vector>

// Which part of another item belongs to a part of this one.
struct ItemChains {
	bool isUseChain = false;
	bool isSame = true; // the one with the same number
	std::vector<int> chains;
	RECORD(isUseChain, isSame, chains)

	// -1: whichever fits.
	int TargetIndex(int siblingIndex) const;
};

// When an animation of this item starts or completes, this part or a part of another item changes too.
struct ChangeStateToChangeStateInfo {
	SpineState thisAnimation; // isComplete: when it completes, otherwise when it starts
	ItemChains chains;
	std::string targetName; // empty: this part
	SpineState targetAnimationFrom;
	std::string targetAnimationTo;
	bool isLoop = false;
	RECORD(thisAnimation, chains, targetName, targetAnimationFrom, targetAnimationTo, isLoop)
};

struct ChangeStateToChangeStateData {
	std::vector<ChangeStateToChangeStateInfo> flows;
	RECORD(flows)
};
