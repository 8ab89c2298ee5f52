#pragma once

#include "engine/core/Time.h"

// Of a button that sells something and stays there, maybe with the next thing and another price. The second of two quick taps isn't
// meant for that.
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
	double last = -1; // in the game's time: while a frame takes long, the player sees nothing of what the first tap did
};
