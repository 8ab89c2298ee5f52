#pragma once

#include "engine/core/Action.h"

namespace Social::Guild {
	// The quests that a team does together.
	class GuildQuestManager {
	public:
		// Each asks the server: what runs now, where the team stands in it, and which gifts wait.
		static void FetchListCurrentGuildQuest(Action<> onLoaded = {});
		static void ForceGetTeamQuestMeLeaderBoard(Action<> onLoaded = {});
		static void GetRewardEvents(Action<> onLoaded = {}, bool forceReset = false);
	};
}
