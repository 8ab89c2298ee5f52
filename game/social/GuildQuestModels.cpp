#include "game/social/GuildQuestModels.h"

#include "game/data/GameRewards.h"

const std::vector<GameRewardItem>& Social::Guild::GuildQuestRankingData::GetRewards() {
	if (!reward.empty() && !parseReward) {
		parseReward = true;
		listRewards = ParseListReward(reward);
	}
	return listRewards;
}
