#pragma once

// Recommends a booster to those who keep losing.
class BoostRecommendLogic {
public:
	static inline int countLevelLose = 0; // levels lost since the last win

	// A hand points at the recommended booster, too: for those who lose again and again where levels are no longer easy.
	static bool NeedShowHandAnim(int resId);
};
