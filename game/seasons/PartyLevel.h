#pragma once

#include "game/level/data/GameplayDataRow.h"

namespace EventSP {
	// What its goal's popup is opened with: a level of the card event, and what it asks for.
	struct PartyLevel {
		int level = 0;
		Gameplay::GameplayDataRow row;
	};
}
