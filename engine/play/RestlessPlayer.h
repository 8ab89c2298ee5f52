#pragma once

#include "engine/core/Routine.h"

#include <functional>
#include <string>

// Plays the game as a bored child would: touches anything, with two fingers at once or again and again, writes nonsense, presses
// the back key, leaves for the home screen and comes back, perhaps with another date or a window of another size. Meanwhile
// surprises happen, and servers answer late or never. Nothing of that may harm the game. The script command "restless" starts
// it; --seed makes a game the same each time.
class RestlessPlayer {
public:
	// Raises an Error when something was logged as one, or when for 20 seconds no touch led on. The message tells the last
	// things that were done.
	static Routine Play(float seconds);

	// Adds something that may happen at any moment, such as new content or a message. Features add theirs at start-up.
	static void AddSurprise(const std::string& name, std::function<void()> surprise);
};
