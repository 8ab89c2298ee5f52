#pragma once

#include "engine/core/Action.h"

namespace Social::Guild {
	// What the map shows by itself of the quests that a team does together.
	class GuildQuestPopupLogic {
	public:
		// Steps of the map's chain: gifts that wait, and the introduction to a new quest.
		static Action<> CanAutoPopupRewardTeamQuest(Action<> nextAction);
		static Action<> CanAutoPopupTeamQuestIntro(Action<> nextAction);

		// Each quest is explained once.
		static bool HasShowIntroPopup(int event_id);
		static void SetShowIntroPopup(int event_id);
		static bool IsUnlockSocialAndJoinedTeam();

		// --- nothing calls these yet ---
		// More steps for the map's chain: the player's rise among the members, and a change of the score.
		static Action<> CanAutoPopupMemberLeaderBoard(Action<> nextAction);
		static Action<> CanAutoPopUpScoreChange(Action<> nextAction);
	};
}
