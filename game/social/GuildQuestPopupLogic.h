#pragma once

#include "engine/core/Action.h"

namespace Social::Guild {
	// What the map shows by itself of the quests that a team does together.
	class GuildQuestPopupLogic {
	public:
		// Steps of the map's chain: gifts that wait, and the introduction to a new quest.
		static Action<> CanAutoPopupRewardTeamQuest(Action<> nextAction);
		static Action<> CanAutoPopupTeamQuestIntro(Action<> nextAction);
	};
}
