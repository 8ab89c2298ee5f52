#pragma once

// Remembers for which version of the game the player has seen what is new.
class SupportWhatNew {
public:
	static void SetKeyShowWhatNew();

	// --- nothing calls these yet ---
	// The player hasn't seen yet what this version brought. False in the first version that a player has.
	static bool IsShowWhatNew();
};
