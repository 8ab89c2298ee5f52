#pragma once

// The small offer of gems for those who keep losing.
class GemSpecialOfferManager {
public:
	static inline int countLevelLose = 0; // levels lost since the last win
};
