#pragma once

#include "game/foundation/OfPlayer.h"

#include <functional>

enum class BOOST_TYPE : int;

// Recommends a booster to those who keep losing.
class BoostRecommendLogic {
public:
	static inline OfPlayer<int> countLevelLose; // levels lost since the last win

	// A hand points at the recommended booster, too: for players who keep losing after a restaurant's first, easy levels.
	static bool NeedShowHandAnim(int resId);
	// Offers the boosters that help with this goal, the best one first, until one is recommended.
	static void RecommendFirst(int isFinish, const std::function<bool(BOOST_TYPE type)>& recommend);
};
