#pragma once

#include "game/foundation/SmallRecords.h"
#include "game/level/kitchen/components/FOOD_TIMER_TYPE.h"
#include "game/level/kitchen/components/SpineState.h"
#include "game/level/kitchen/components/USER_INTERACTION_TYPE.h"

// One rule: when a part is touched and all this holds, parts of another item appear. -1 and empty names mean any.
struct CreateItemByInteractionInfo {
	USER_INTERACTION_TYPE type = USER_INTERACTION_TYPE::POINTER_DOWN;
	std::string ownerAnimationName;
	bool ownerAnimationCompleted = false;
	int ownerAnimationPausing = -1; // 0: its animation stands, 1: it runs
	FOOD_TIMER_TYPE whenFoodTimerInState = FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT; // the last value: any
	int ownerUpgradeIndex = -1;
	bool baseOnOtherItem = false; // only at exactly this upgrade of that item
	std::string baseOnItemName;
	int baseOnUpgradeIndex = -1;
	std::string itemName; // what appears
	int quantity = 1;     // at most
	PlaySpine playAnimation;
	bool preChecking = false; // only when there is a free place for it
	// What the touched part does before and after. Percents are places in its animation where it stops; -1: none.
	bool hideTimerBeforeCreating = false;
	bool hideOwnerBeforeCreating = false;
	int pauseAndSetOwnerPoseAtPercentBeforeCreating = -1;
	PlaySpine playAnimationBeforeCreating;
	bool hideTimer = false;
	bool hideOwnerAfterCreating = false;
	int pauseAndSetOwnerPoseAtPercentAfterCreating = -1;
	PlaySpine playAnimationAfterCreating;
	RECORD(type, ownerAnimationName, ownerAnimationCompleted, ownerAnimationPausing, whenFoodTimerInState, ownerUpgradeIndex,
		baseOnOtherItem, baseOnItemName, baseOnUpgradeIndex, itemName, quantity, playAnimation, preChecking, hideTimerBeforeCreating,
		hideOwnerBeforeCreating, pauseAndSetOwnerPoseAtPercentBeforeCreating, playAnimationBeforeCreating, hideTimer,
		hideOwnerAfterCreating, pauseAndSetOwnerPoseAtPercentAfterCreating, playAnimationAfterCreating)
};

// What a touch creates: a patty on the grill, a cup under the machine.
struct InteractToCreateOtherItemData {
	// By the touched part's number: the parts of clickTargetItem to try.
	struct SeparateParts {
		std::vector<QuillBarrow::IntArray> partListBySiblingIndexs;
		RECORD(partListBySiblingIndexs)
	};

	std::string clickTargetItem; // empty: the rules look at the touched part, otherwise at parts of this item
	std::vector<SeparateParts> partListByUpgrades;
	std::vector<CreateItemByInteractionInfo> interactions;
	RECORD(clickTargetItem, partListByUpgrades, interactions)

	// Null when there is no list for them.
	const QuillBarrow::IntArray* GetRunPart(int upgradeIndex, int siblingIndex) const;
};
