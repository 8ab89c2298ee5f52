#include "engine/values/Strings.h"
#include "server/Players.h"
#include "server/Teams.h"

using namespace Server;
using Teams::Role;

// What leaders and moderators do with others.
namespace {
	// The member whom the form names, another one of the player's team.
	int FindMember(Call& call, int team) {
		const int member = call.Int("moderator_user_id");
		if (member == call.player || Teams::Find(call, member) != team) {
			throw Refusal{Teams::FAILED};
		}
		return member;
	}

	void SetRole(Call& call, int member, int role) {
		call.database.Run("UPDATE members SET role = ? WHERE player = ?", {role, member});
		call.TellTeam(call.Int("team_id"), "team_moderator_change_result", "");
	}

	Json Appoint(Call& call) {
		constexpr int MOST = 2;
		const int team = Teams::Check(call, Role::Leader);
		const int member = FindMember(call, team);
		if (Teams::GetRole(call, member) == Role::Moderator) {
			return "";
		}
		if (call.database.Row("SELECT COUNT(*) AS count FROM members WHERE team = ? AND role = 1", {team})["count"].Int() >= MOST) {
			throw Refusal{"Social/max_moderator_msg"};
		}
		SetRole(call, member, 1);
		Teams::Write(call, member, team, {.kind = Teams::MODERATOR});
		return "";
	}
	REGISTER_COMMAND(Appoint, "team_assign_moderator")

	Json Dismiss(Call& call) {
		SetRole(call, FindMember(call, Teams::Check(call, Role::Leader)), 0);
		return "";
	}
	REGISTER_COMMAND(Dismiss, "team_unassign_moderator")

	// Whether the player has removed this member before. The order comes again when its answer was lost.
	bool HasSentAway(Call& call, int team, int member) {
		return Teams::Find(call, member) != team && !call.database.Row("SELECT 1 FROM entries WHERE team = ? AND player = ? AND kind = ? AND object = ?",
			{team, member, Teams::LEFT, call.player}).IsNull();
	}

	// Moderators can remove members, but not each other.
	Json SendAway(Call& call) {
		const int team = Teams::Check(call, Role::Moderator);
		if (HasSentAway(call, team, call.Int("moderator_user_id"))) {
			return "";
		}
		const int member = FindMember(call, team);
		if (Teams::GetRole(call, member) >= Teams::GetRole(call, call.player)) {
			throw Refusal{Teams::FAILED};
		}
		Teams::Leave(call, member);
		return "";
	}
	REGISTER_COMMAND(SendAway, "team_kick_member")

	// --- inviting who has no team ---

	Json Invite(Call& call) {
		constexpr int LONGEST = 300;
		const int team = Teams::Check(call, Role::Moderator);
		const int player = call.Int("invite_user_id");
		const std::string words = Strings::Trim(call.Text("msg"));
		if (!Players::Exists(call, player) || Teams::Find(call, player) != 0 || Strings::Length(words) > LONGEST || !Strings::IsText(words)) {
			throw Refusal{Teams::FAILED};
		}
		call.database.Run("INSERT OR REPLACE INTO invitations VALUES (?, ?, ?)", {player, team, words});
		return "";
	}
	REGISTER_COMMAND(Invite, "team_invite_member_with_msg")

	Json GetInvited(Call& call) {
		Json players = Json::List();
		for (const Json& row : call.database.Rows("SELECT player FROM invitations WHERE team = ?", {Teams::Check(call)}).Items()) {
			players.Add(row["player"]);
		}
		return players;
	}
	REGISTER_COMMAND(GetInvited, "team_invite_get_inviting")

	// The teams that have invited the player, and still have room. Each is looked up by itself: joined with the invitations, the view
	// would add up all teams.
	Json GetInvitations(Call& call) {
		Json teams = Json::List();
		for (const Json& row : call.database.Rows("SELECT team, msg FROM invitations WHERE player = ?", {call.player}).Items()) {
			Json team = call.database.Row("SELECT * FROM team_data WHERE id = ?", {row["team"]});
			if (team["member"].Int(Teams::MOST_MEMBERS) < Teams::MOST_MEMBERS) {
				team.Set("msg", row["msg"]);
				teams.Add(team);
			}
		}
		return teams;
	}
	REGISTER_COMMAND(GetInvitations, "team_offer_join_invite_with_msg")
}
