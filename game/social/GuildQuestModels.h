#pragma once

#include "engine/core/Members.h"
#include "game/data/GameRewardItem.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// What the server says of the team quest: for some days all teams compete in one thing, each in its league. At the end they get
// gifts by their ranks, and the best and the last ones change their league.
namespace Social::Guild {
	// What a quest counts, in levels that are won.
	enum GuildQuestType : int {
		None = 0,
		Customers_Served = 1,
		Dish_Served = 2, // without drinks
		Star_Won = 3,    // one for each level
		Coin_Earned = 4,
		Daily_Quest = 5, // daily quests whose gifts were taken
		Tips_Earned = 6,
		Win_Level_Without_Trash = 7,
		Win_Level_Without_Burning = 8,
		Win_Level_Without_Cus_Left = 9,
		Drink_Served = 10,
	};

	// The lowest comes first.
	enum class GuildQuestLeague { Wooden, Bronze, Silver, Gold, Emerald, Ruby, Royal };

	enum class GuildQuestRankChange { Down = -1, Remain = 0, Up = 1 };

	struct GuildQuestServerConfig {
		// What status can be.
		static constexpr int IS_OPEN = 1;     // the quest runs, or its ranks aren't final yet
		static constexpr int HAS_RESULTS = 2; // the ranks are final, until the next quest begins

		int id = 0;
		std::string time_to; // "2026/06/06 00:00:00", the server's time
		int count_by = 0;    // GuildQuestType
		std::string show_to;
		int status = 0;
		RECORD(id, time_to, count_by, show_to, status)
	};

	// A row of a ranking: a team in its league, or a member in the team.
	struct GuildQuestRankingData {
		int user_id = 0; // of a member
		int score = 0;
		int rank = 0; // from 1
		int team_id = 0;
		// What GuildQuestManager marks in the lists that it makes, with 1: a league's title, the first row of a list without
		// titles, and the last row of a league or list.
		int is_first = 0;
		int is_first2 = 0;
		int is_last = 0;
		int group_id = 0;
		std::string reward; // JSON; see GetRewards
		int has_all_boost = 0;
		int league_id = 0; // GuildQuestLeague
		int up_rank = 0;   // GuildQuestRankChange
		int prev_score = 0;
		int play_count_anim = 0;
		// How often its members have helped each other.
		int total_help_boost = 0;
		int total_help_heart = 0;
		int total_help_coin = 0;
		RECORD(user_id, score, rank, team_id, is_first, is_first2, is_last, group_id, reward, has_all_boost, league_id, up_rank, prev_score,
			play_count_anim, total_help_boost, total_help_heart, total_help_coin)

		// Empty without a reward, and when its text can't be read.
		const std::vector<GameRewardItem>& GetRewards();
		bool HasRewards() { return !GetRewards().empty() || has_all_boost == 1; }
		// The team gets something for its rank. Without points it gets nothing.
		bool HasGift() { return score > 0 && HasRewards(); }
		int GetHelpScore() const { return total_help_coin + total_help_boost + total_help_heart; }

	private:
		std::vector<GameRewardItem> listRewards;
		bool parseReward = false; // the text was read
	};

	// The rows are shared: whoever changes a rank changes it for all who show that row.
	using GuildQuestRanking = std::vector<std::shared_ptr<GuildQuestRankingData>>;

	// What a range of ranks gets in one league.
	struct GuildQuestReward {
		int rank = 0;
		std::vector<GameRewardItem> reward;
		std::string reward_gift; // JSON
		int rank_from = 0;
		int rank_to = 0; // included
		int group_rank = 0;
		int has_all_boost = 0;
		int group_is_first = 0;
		int group_is_end = 0;
		int league_id = 0;
		int up_rank = 0; // GuildQuestRankChange
		RECORD(rank, reward, reward_gift, rank_from, rank_to, group_rank, has_all_boost, group_is_first, group_is_end, league_id, up_rank)
	};

	// Points that a player adds to the team's.
	struct GuildQuestSendScoreModel {
		int event_id = 0;
		int score = 0;
		int team_id = 0;
		std::map<std::string, int> parts; // see WaitingScores
		RECORD(event_id, score, team_id, parts)
	};

	// What was counted last, for each type.
	struct GuildQuestScore {
		int customersServed = 0;
		int dishServed = 0;
		int starWon = 0;
		int coinEarned = 0;
		int dailyQuestCompleted = 0;
		int tipEarned = 0;
		int winLevelWithoutTrash = 0;
		int winLevelWithoutBurning = 0;
		int winLevelWithoutCusLeft = 0;
		int drinkServed = 0;

		// --- nothing calls these yet ---
		void Reset() { *this = {}; }
	};
}
