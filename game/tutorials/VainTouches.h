#pragma once

// Ends a lesson after many touches that led nowhere. Its data may be wrong, what it waits for may never happen, or the player
// may just want to play.
class VainTouches {
public:
	// The lesson has gone on.
	static void Forget();
};
