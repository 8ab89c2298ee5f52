#pragma once

#include "engine/core/Action.h"

#include <vector>

namespace Social {
	// Asks the server about teams.
	class API {
	public:
		// Which teams invite the player.
		static void FetchTeamInviteData();
		// Whom the team has invited; userId asks. The list is null when that failed, and the text says why.
		static void TeamInviteGetInviting(int userId, int teamId, Action<const std::vector<int>*, std::string> callback);
	};
}
