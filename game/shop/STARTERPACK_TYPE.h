#pragma once

// The packs that a restaurant offers one after the other, and the one for those who keep losing.
enum class STARTERPACK_TYPE : int {
	NONE = -1,
	BEGINNER_PACK = 0,
	FAILURE = 1,
	SUPER_WELCOME = 2,
	MEGA_WELCOME = 3,
};
