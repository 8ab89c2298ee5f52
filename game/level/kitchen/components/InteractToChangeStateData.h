#pragma once

#include "game/level/kitchen/components/FOOD_TIMER_TYPE.h"
#include "game/level/kitchen/components/SpineState.h"
#include "game/level/kitchen/components/USER_INTERACTION_TYPE.h"

#include <vector>

// One rule: when this part is touched, is in this state and so is the target, both change. -1 and empty names mean any.
struct SpineStateByInteractionInfo {
	USER_INTERACTION_TYPE type = USER_INTERACTION_TYPE::POINTER_DOWN;
	SpineState thisItemState;
	int thisItemUpgradeIndex = -1;
	int thisItemAnimationPausing = -1; // 0: its animation stands, 1: it runs
	std::string targetItemName;        // empty: the touched part itself
	FOOD_TIMER_TYPE whenFoodTimerInState = FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT; // of the target; the last value: any
	std::string targetAnim_From;
	int targetAnimationPausing = -1;
	int extraItemUpgradeIndex = -1; // exactly that of the extra item, when there is one
	std::string targetAniName_To;   // empty: the target keeps its animation
	bool isLoop = false;
	// What the touched part does before and after the change. Percents are places in its animation where it stops; -1: none.
	bool hideOwnerTimerBefore = false;
	bool hideOwnerWhenChangeStateBefore = false;
	int pauseAndSetOwnerPoseAtPercentBefore = -1;
	PlaySpine ownerPlayAnimationBefore;
	bool hideOwnerTimerAfter = false;
	bool hideWhenChangeState = false;
	int pauseAndSetOwnerPoseAtPercentAfter = -1;
	PlaySpine ownerPlayAnimationAfter;
	RECORD(type, thisItemState, thisItemUpgradeIndex, thisItemAnimationPausing, targetItemName, whenFoodTimerInState, targetAnim_From,
		targetAnimationPausing, extraItemUpgradeIndex, targetAniName_To, isLoop, hideOwnerTimerBefore, hideOwnerWhenChangeStateBefore,
		pauseAndSetOwnerPoseAtPercentBefore, ownerPlayAnimationBefore, hideOwnerTimerAfter, hideWhenChangeState,
		pauseAndSetOwnerPoseAtPercentAfter, ownerPlayAnimationAfter)

	// --- nothing calls these yet ---
	// For the log.
	std::string ToString() const;
};

// What a touch changes on a kitchen item or through it: put the patty on the grill, empty the pan.
struct InteractToChangeStateData {
	bool runAllParts = false; // all rules for a target apply, to each of its parts; otherwise only the first that holds
	std::vector<SpineStateByInteractionInfo> interactions;
	std::string extraItemName;
	RECORD(runAllParts, interactions, extraItemName)
};
