#pragma once

#include "engine/core/Action.h"
#include "game/social/MemberData.h"

#include <vector>

// The team's board of a level, with the score that the player has just reached.
class APIHighScoreManager {
public:
	// The player as a row of such a board.
	static MemberData CreateMemberData(int newScore);
	// Puts the player's score into a board, unless there is a better one. A score that is raised goes to the end.
	static void PutScore(std::vector<MemberData>& board, int score);
	// Asks for the team's board, and puts the score into it. When that fails, onLoaded doesn't follow.
	static void GetTeamHighScore(int res_id, int tier, int level, int score, Action<const std::vector<MemberData>&> onLoaded);
};
