#pragma once

#include "engine/core/Action.h"
#include "game/social/MemberData.h"

#include <vector>

// The team's board of a level, with the score that the player has just reached.
class APIHighScoreManager {
public:
	// Nothing follows when that fails.
	static void GetTeamHighScore(int res_id, int tier, int level, int score, Action<const std::vector<MemberData>&> onLoaded);
};
