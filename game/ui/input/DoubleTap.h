#pragma once

#include "engine/core/Time.h"

// For a button that sells something and stays there, maybe with the next thing at another price: the second of two quick taps isn't
// meant for it.
//
//	if (purchase.IsSecond()) {
//		return;
//	}
//	...
//	purchase.Note();
class DoubleTap {
public:
	void Note() { last = Time::now; }
	// Whether a tap now comes too soon after the one that was noted.
	bool IsSecond() const { return last >= 0 && Time::now - last < 0.5; }

private:
	double last = -1; // in the game's time, since a player sees what the first tap did only in the next frame, however long that takes
};
