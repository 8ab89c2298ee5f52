#pragma once

namespace Social {
	// Asks the server about teams.
	class API {
	public:
		// Which teams invite the player.
		static void FetchTeamInviteData();
	};
}
