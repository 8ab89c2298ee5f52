#pragma once

#include "engine/core/Action.h"
#include "game/social/MemberData.h"

#include <vector>

// Asks for the boards of a level. Whatever goes wrong, the callback follows, without rows.
class LeaderBoardManager {
public:
	using OnBoard = Action<const std::vector<MemberData>&>;
	static void GetFriendLeaderBoard(OnBoard onLoaded, int resId, int levelId, int lvlStage);
	// The player's own row may be missing: then it is null.
	static void GetGlobalLeaderBoard(Action<const std::vector<MemberData>&, const MemberData* /*me*/> onLoaded, int resId, int LevelId, int lvlStage);
	// Of the level being played.
	static void GetTeamLeaderBoard(OnBoard onLoaded);
};
