#pragma once

#include "engine/core/Routine.h"

// What newcomers do while a lesson explains something: they tap where its hand points, or on the bubble that asks for it. For
// those who play like them.
class LessonFollower {
public:
	// It keeps all touches from the rest of the game.
	static bool IsTaught();
	// Waits for what it asks for, if it asks for anything, and does that.
	static Routine Follow();
};
