#pragma once

#include "game/level/data/GameplayDataRow.h"

namespace EventSP {
	// A level of the card event and its goals, for the popup that shows them before it begins.
	struct PartyLevel {
		int level = 0;
		Gameplay::GameplayDataRow row;
	};
}
