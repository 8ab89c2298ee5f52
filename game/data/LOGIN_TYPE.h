#pragma once

// How the player signs in to the game server.
enum class LOGIN_TYPE : int {
	NONE = -1, // never did
	DEVICE = 0,
	FACEBOOK = 1,
	APPLE = 2,
};
