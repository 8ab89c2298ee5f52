#pragma once

#include "engine/core/Members.h"

#include <optional>
#include <string>
#include <vector>

// What the server tells about the weekly event with its endless levels. The competitions have records of their own, in
// CompetitionModels.h.

// Who leads one of its restaurants.
struct ModelBestPlayer {
	int rank = 0;
	int score = 0;
	std::string user_id;
	std::string fullname;
	std::string avatar_id;
	std::string avatar_url;
	RECORD(rank, score, user_id, fullname, avatar_id, avatar_url)
};

// The event. Times are UTC: "2026/06/01 00:00:00".
struct ModelEvent {
	int id = 0;
	std::string time_server;
	std::string time_from;
	std::string time_to;
	std::string rest_ids; // as JSON, like the next three
	std::string lead_0;
	std::string lead_1;
	std::string lead_2;
	std::string total_0;
	std::string total_1;
	std::string total_2;
	std::string mess_end;
	int status = 0; // 1: it is on; 2: it is over
	RECORD(id, time_server, time_from, time_to, rest_ids, lead_0, lead_1, lead_2, total_0, total_1, total_2, mess_end, status)

	// Read from these texts, in the order in which the event shows its restaurants. The server may name fewer than three.
	std::vector<std::string> list_res;
	std::vector<int> list_id_rest;
	std::vector<std::optional<ModelBestPlayer>> best_player; // none: nobody has played there yet
	std::vector<std::string> list_total_score;
	void ParseListRest();
	void GetBestPlayer();
	void GetTotalScoreRestaurant();
};

// How the player stands in one of its restaurants. A rank is 0 until the server has told it.
struct ModelEventScoreMe {
	int idRes = 0;
	int rank_best = 0;
	int best_score = 0;
	int rank_total = 0;
	int total_score = 0;
	int team_rank = 0;
	int team_score = 0;
	RECORD(idRes, rank_best, best_score, rank_total, total_score, team_rank, team_score)
};

// What some ranks of a board get.
struct ModelRewardEvent {
	static constexpr int TO_THE_LAST = 99999;

	int id = 0;
	int rank_type = 0; // the board: see DataLeaderEvent
	int rank_from = 0;
	int rank_to = 0;      // TO_THE_LAST: all that follow
	int trophy_type = 0;  // a cup of TableTrophy; 0: none
	std::string reward_gift; // see ParseListReward
	int has_all_boost = 0;   // so many of every booster
	int group_is_first = 0;
	int group_rank = 0;
	int group_is_end = 0;
	std::string group_name;
	RECORD(id, rank_type, rank_from, rank_to, trophy_type, reward_gift, has_all_boost, group_is_first, group_rank, group_is_end, group_name)

	// --- nothing calls these yet ---
	bool NoRewardGift() const { return reward_gift.empty() || reward_gift == "[]"; }
};

// The score of one level on its way to the server.
struct ModelScoreEvent {
	int id_session = 0;
	int event_id = 0;
	int rest_id = 0;
	int score = 0;
	std::string id; // see WaitingScores
	RECORD(id_session, event_id, rest_id, score, id)

	ModelScoreEvent() = default;
	ModelScoreEvent(int score, int rest_id) : rest_id(rest_id), score(score) {}
};

// A row of a board. Names and faces of players and teams come from SocialManager.
struct DataItemEvent {
	int team_id = 0; // 0: none
	std::string name;
	std::string fullname;
	int rank = 0; // from 1
	int score = 0;
	int user_id = 0;
	std::string avatar_url;
	int avatar_id = 0;
	int group_id = 0;
	int rank_from = 0;
	int rank_to = 0;
	std::string group_name;
	RECORD(team_id, name, fullname, rank, score, user_id, avatar_url, avatar_id, group_id, rank_from, rank_to, group_name)
};
