#pragma once

// Recommends a booster to those who keep losing.
class BoostRecommendLogic {
public:
	static inline int countLevelLose = 0; // levels lost since the last win
};
