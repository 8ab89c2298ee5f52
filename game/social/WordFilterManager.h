#pragma once

// Takes bad words out of what players write to each other.
class WordFilterManager {
public:
	// Loads the words.
	static void Init();
};
