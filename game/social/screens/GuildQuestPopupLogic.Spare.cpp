#include "game/social/GuildQuestManager.h"
#include "game/social/GuildQuestPopupLogic.h"
#include "game/social/screens/UIGuildQuestMember.h"

namespace Social::Guild {
	Action<> GuildQuestPopupLogic::CanAutoPopupMemberLeaderBoard(Action<> nextAction) {
		return [nextAction] {
			const auto& quest = GuildQuestManager::currentGuildQuest;
			const bool isDue = IsUnlockSocialAndJoinedTeam() && quest && GuildQuestManager::playAnimRankUpMember && GuildQuestManager::NeedPlayAnimRankUpMember();
			if (!isDue || !GuildQuestManager::dictMemberRankingData.contains(quest->id)) {
				nextAction();
				return;
			}
			UIGuildQuestMember::Open(GuildQuestManager::dictMemberRankingData[quest->id], nextAction);
		};
	}

	Action<> GuildQuestPopupLogic::CanAutoPopUpScoreChange(Action<> nextAction) {
		return nextAction;
	}
}
