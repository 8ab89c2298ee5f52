#include "game/social/GuildQuestPopupLogic.h"

namespace Social::Guild {
	Action<> GuildQuestPopupLogic::CanAutoPopupRewardTeamQuest(Action<> nextAction) {
		return nextAction;
	}

	Action<> GuildQuestPopupLogic::CanAutoPopupTeamQuestIntro(Action<> nextAction) {
		return nextAction;
	}
}
