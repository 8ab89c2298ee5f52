#pragma once

#include "game/level/kitchen/components/SpineState.h"
#include "game/level/kitchen/components/USER_INTERACTION_TYPE.h"

#include <vector>

// A touch that serves a dish.
struct InteractToServeInfo {
	USER_INTERACTION_TYPE type = USER_INTERACTION_TYPE::CLICK;
	std::string ownerName;     // the item that holds the dish; empty: the touched part
	SpineState ownerAnimation; // that the holding part must show
	bool hideOwnerWhenServe = true;
	PlaySpine ownerPlayAnimationWhenServe; // when it isn't hidden
	std::string serveItemName;             // as customers order it
	RECORD(type, ownerName, ownerAnimation, hideOwnerWhenServe, ownerPlayAnimationWhenServe, serveItemName)
};

struct InteractToServeData {
	// When the helping hand has served from a part, the part is pressed as well.
	bool triggerOnPointerDownAfterServeSuccessWhenUsingAutoServeBoost = false;
	std::vector<InteractToServeInfo> interactions;
	RECORD(triggerOnPointerDownAfterServeSuccessWhenUsingAutoServeBoost, interactions)
};
