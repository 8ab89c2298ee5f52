#include "game/social/GuildQuestTracking.h"

void SocialHelper::CountLevelWinAutoPopupInvite() {}

namespace Social::Guild {
	void GuildQuestTracking::TrackCoinEarned(int) {}
	void GuildQuestTracking::TrackCustomersServed(int) {}
	void GuildQuestTracking::TrackStarWon(int) {}
	void GuildQuestTracking::TrackTipEarned(int) {}
	void GuildQuestTracking::TrackWinLevelWithoutBurning(int) {}
	void GuildQuestTracking::TrackWinLevelWithoutTrash(int) {}
	void GuildQuestTracking::TrackWinLevelWithoutCusLeft(int) {}
}
