#pragma once

#include "engine/core/Action.h"
#include "game/social/GuildQuestModels.h"

namespace Social::Guild {
	// Asks the server about the team quest; GuildQuestManager keeps most of the answers. Where something failed the callback gets
	// null or false, and a text that says why. What it is given lasts only as long as the call.
	class GuildQuestAPI {
	public:
		using OnRanking = Action<const GuildQuestRanking*, std::string>;
		using OnDone = Action<bool, std::string>;

		static void GetListGuildQuestEvent(Action<const std::vector<std::shared_ptr<GuildQuestServerConfig>>*, std::string> callBack);
		static void GetEventInfo(int event_id, Action<std::shared_ptr<GuildQuestServerConfig>, std::string> callBack);
		static void GetCurrentRankData(int event_id, int team_id, OnRanking callBack);
		// The members of the player's team, in the server's order. GuildQuestManager::dictMemberRankingData then has them by their scores.
		static void GetLeaderBoardMember(int event_id, OnRanking callBack);
		static void GetRewardConfig(int event_id, int league_id, Action<const std::vector<GuildQuestReward>*, std::string> callBack);
		// A JSON list of GuildQuestSendScoreModel; the player's id is only for the log.
		static void SendScoreMulti(int userId, const std::string& json, OnDone callBack = {});

		// --- nothing calls these yet ---
		// Tells only the server that the player has the quest's gift. GuildQuestManager::ClaimReward also brings it.
		static void SetClaimRewardEvent(int eventId, OnDone callBack = {});
	};
}
