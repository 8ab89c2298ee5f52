#pragma once

#include "engine/core/Members.h"

#include <string>

// A team as the server describes it. For the player's own one, and for those that invite the player, it also says how the
// player stands to it. A copy can be edited freely.
struct TeamData {
	int id = 0;
	std::string name;
	int avatar_id = 0; // the emblem
	std::string avatar_url;
	int type = 0; // TEAM_TYPE
	std::string description;
	int member = 0; // how many
	int request = 0;
	int score = 0;
	int owner_id = 0; // the leader
	std::string owner_name;
	int owner_avatar_id = 0;
	std::string owner_avatar_url;
	// How often its members have helped each other.
	int total_help_boost = 0;
	int total_help_heart = 0;
	int total_help_coin = 0;
	int join_status = -1; // 0: the player is a member; 1: has asked to be one; -1: neither
	int require_star = 0; // to join
	int member_role = 0;  // of the player: 1 for a moderator. The leader is known by owner_id
	std::string msg;      // the words of an invitation
	int league_id = 0;    // in the team quest
	RECORD(id, name, avatar_id, avatar_url, type, description, member, request, score, owner_id, owner_name, owner_avatar_id,
		owner_avatar_url, total_help_boost, total_help_heart, total_help_coin, join_status, require_star, member_role, msg, league_id)

	bool IsMember() const { return join_status == 0; }
	bool IsAsked() const { return join_status == 1; }
	bool IsNone() const { return !IsMember() && !IsAsked(); }
	int GetTotalAssistPoints() const { return total_help_coin + total_help_boost + total_help_heart; }

	// --- nothing calls these yet ---
	// The invitation, or the usual words when it has none.
	std::string GetMsg() const;
};
