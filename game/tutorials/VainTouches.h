#pragma once

// Frees players from a lesson that holds them up. Whether its data is wrong, something it waits for never happens, or somebody
// doesn't care for it: after enough touches that led nowhere, it ends, and the game is theirs.
class VainTouches {
public:
	// The lesson has gone on.
	static void Forget();
};
