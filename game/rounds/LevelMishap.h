#pragma once

#include "game/level/MODE_GAMEPLAY.h"
#include "game/level/PREVIOUS_GAMEPLAY_STATE.h"

// What many levels forbid: burnt food, food thrown away, and guests who leave. Popups tell by it what went wrong.
struct LevelMishap {
	MODE_GAMEPLAY rule;
	PREVIOUS_GAMEPLAY_STATE end; // of a level that is lost by it
	// In the offer of a second chance.
	const char* headline;
	const char* reason;
	const char* icon;

	// Null for what is no such rule.
	static const LevelMishap* Find(MODE_GAMEPLAY rule);
};
