#pragma once

#include "engine/core/Members.h"

#include <string>

// A player as the server describes one, in teams, among friends and on boards.
struct MemberData {
	int id = 0;
	std::string name;
	int star = 0;
	int avatar_id = 0; // a row of TableUserAvatar; below 0: the picture at the address
	std::string avatar_url;
	int leader = 0;
	// How often the player has helped the team.
	int boost_point = 0;
	int heart_point = 0;
	int coin_point = 0;
	int score = 0;
	int team_id = 0;     // 0: none
	int member_role = 0; // 1: a moderator
	std::string username;
	int rank = 0;
	int event_score = 0; // in the team quest
	RECORD(id, name, star, avatar_id, avatar_url, leader, boost_point, heart_point, coin_point, score, team_id, member_role, username, rank, event_score)

	int GetHelpPoint() const { return coin_point + boost_point + heart_point; }
};
