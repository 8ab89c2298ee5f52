#pragma once

#include "engine/core/Action.h"
#include "game/social/MemberData.h"

#include <vector>

// Asks for the boards of a level. Whatever goes wrong, the callback follows.
class LeaderBoardManager {
public:
	using OnBoard = Action<const std::vector<MemberData>* /*null: that failed*/>;
	static void GetFriendLeaderBoard(OnBoard onLoaded, int resId, int levelId, int lvlStage);
	static void GetTeamLeaderBoard(OnBoard onLoaded, int resId, int levelId, int lvlStage);
	// Gives no rows when that failed. The player's own row comes beside them, or null.
	static void GetGlobalLeaderBoard(Action<const std::vector<MemberData>&, const MemberData* /*me*/> onLoaded, int resId, int LevelId, int lvlStage);

	// --- nothing calls these yet ---
	// The board of the level being played.
	static void GetTeamLeaderBoard(OnBoard onLoaded);
};
