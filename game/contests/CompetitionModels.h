#pragma once

#include "engine/core/Members.h"
#include "game/contests/EventCountType.h"

#include <map>
#include <string>

// What the server tells about the competitions, in which players count what they achieve in the map's levels. The weekly event
// with its endless levels has records of its own, in WeeklyEventModels.h.
namespace EventQM {
	// A competition. Times are UTC: "2026/06/15 00:00:00".
	struct ModelEvent {
		int id = 0;
		std::string time_from;
		std::string time_to;
		EventCountType count_by{};
		std::string event_name;
		int join_require = 0;    // the score with which the player may join
		std::string join_reward; // for joining: see ParseListReward
		int has_all_boost = 0;   // 1: every booster is among it
		RECORD(id, time_from, time_to, count_by, event_name, join_require, join_reward, has_all_boost)
	};

	// How the player stands in one.
	struct ModelSetGetUserRest {
		int rest_id = -1; // the restaurant whose levels count; for champions theirs
		int event_id = -1;
		int is_first = 0;
		int score = 0;
		int unlocked = 0;     // 1: has joined, and sees the ranked list
		int is_champions = 0; // 1: plays among the champions
		int champion_rest = 0;
		RECORD(rest_id, event_id, is_first, score, unlocked, is_champions, champion_rest)
	};

	// One of a ranked list.
	struct ModelRanking {
		int user_id = 0;
		int score = 0;
		int rank = 0; // from 1
		RECORD(user_id, score, rank)
	};

	// What some ranks get in the end. Several rows can make a group. A row that opens or closes it is for a single rank: the list shows the
	// title, or the end, with each player of that row.
	struct ModelReward {
		int rank_from = 0;
		int rank_to = 0;
		std::string reward_gift; // see ParseListReward
		int has_all_boost = 0;
		int group_rank = 0;     // the group's number, from 1
		int group_is_first = 0; // 1: the row opens its group
		int group_is_end = 0;   // 1: it closes it
		int is_champions = 0;   // 1: of the champions' list, 0: of the regular one
		RECORD(rank_from, rank_to, reward_gift, has_all_boost, group_rank, group_is_first, group_is_end, is_champions)
	};

	// What a level adds to a competition, or several do.
	struct ModelScore {
		int event_id = 0;
		int score = 0;
		std::map<std::string, int> parts; // see WaitingScores
		RECORD(event_id, score, parts)
	};
}
