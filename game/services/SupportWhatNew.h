#pragma once

// Remembers for which version of the game the player has seen what is new.
class SupportWhatNew {
public:
	static void SetKeyShowWhatNew();
	// The game was updated since. Never in the version with which it is asked first.
	static bool IsShowWhatNew();
};
