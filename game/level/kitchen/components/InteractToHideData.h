#pragma once

#include "game/level/kitchen/components/SpineState.h"
#include "game/level/kitchen/components/USER_INTERACTION_TYPE.h"

#include <vector>

// A touch that makes the part disappear.
struct HideByInteractionInfo {
	USER_INTERACTION_TYPE type = USER_INTERACTION_TYPE::CLICK;
	SpineState animation; // that it must show
	bool isTrash = false; // counts as food thrown away
	RECORD(type, animation, isTrash)
};

struct InteractToHideData {
	std::vector<HideByInteractionInfo> interactions;
	RECORD(interactions)
};
