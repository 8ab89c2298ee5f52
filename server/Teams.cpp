#include "server/Teams.h"

#include "engine/values/Strings.h"
#include "server/GameServer.h"
#include "server/Players.h"

using namespace Server;

// The views have the names that the game's records have.
REGISTER_SCHEMA(teams,
	"CREATE TABLE teams (id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, avatar_id INTEGER NOT NULL, type INTEGER NOT NULL,"
	" description TEXT NOT NULL, require_star INTEGER NOT NULL, owner_id INTEGER NOT NULL, score INTEGER NOT NULL DEFAULT 0)",
	"CREATE TABLE members (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, team INTEGER NOT NULL,"
	" role INTEGER NOT NULL DEFAULT 0, joined TEXT NOT NULL, heart_point INTEGER NOT NULL DEFAULT 0, boost_point INTEGER NOT NULL DEFAULT 0,"
	" coin_point INTEGER NOT NULL DEFAULT 0)",
	"CREATE INDEX members_by_team ON members (team)",
	"CREATE VIEW member_data AS SELECT p.id, p.name, p.avatar_id, p.avatar_url, p.id = t.owner_id AS leader, m.role AS member_role,"
	" m.team AS team_id, m.heart_point, m.boost_point, m.coin_point FROM members m JOIN players p ON p.id = m.player JOIN teams t ON t.id = m.team",
	"CREATE VIEW team_data AS SELECT t.*, COUNT(m.player) AS member, SUM(m.heart_point) AS total_help_heart,"
	" SUM(m.boost_point) AS total_help_boost, SUM(m.coin_point) AS total_help_coin FROM teams t JOIN members m ON m.team = t.id GROUP BY t.id",
	"DROP VIEW member_data",
	// Players without a team, too. Regulars have 20 stars times their number, all others those of their progress.
	"CREATE VIEW member_data AS SELECT p.id, p.name, CASE WHEN p.regular > 0 THEN 20 * p.regular ELSE"
	" (SELECT json_extract(text, '$.total_stars') FROM documents WHERE player = p.id AND name = 'cr_i' AND json_valid(text)) END AS star,"
	" p.avatar_id, p.avatar_url, p.id IS t.owner_id AS leader, m.role AS member_role, m.team AS team_id, m.heart_point, m.boost_point, m.coin_point"
	" FROM players p LEFT JOIN members m ON m.player = p.id LEFT JOIN teams t ON t.id = m.team")

int Teams::Find(Call& call, int player) {
	return call.database.Row("SELECT team FROM members WHERE player = ?", {player})["team"].Int();
}

int Teams::Check(Call& call) {
	int team = Find(call, call.player);
	if (team == 0 || team != call.Int("team_id")) {
		throw Refusal();
	}
	return team;
}

void Teams::Enter(Call& call, int player, int team) {
	call.database.Run("INSERT INTO members (player, team, joined) VALUES (?, ?, ?)", {player, team, call.Time()});
	Write(call, player, team, {.kind = JOINED});
}

void Teams::Leave(Call& call, int player) {
	const int team = Find(call, player);
	if (team == 0) {
		return;
	}
	TakeCallsBack(call, player, team);
	Write(call, player, team, {.kind = LEFT});
	call.database.Run("DELETE FROM members WHERE player = ?", {player});
	// A moderator follows the leader, or else who has been there longest.
	const Json next = call.database.Row("SELECT player FROM members WHERE team = ? ORDER BY role DESC, joined, player LIMIT 1", {team});
	if (next.IsNull()) {
		call.database.Run("DELETE FROM teams WHERE id = ?", {team});
	} else if (!call.database.Row("SELECT 1 FROM teams WHERE id = ? AND owner_id = ?", {team, player}).IsNull()) {
		call.database.Run("UPDATE teams SET owner_id = ? WHERE id = ?", {next["player"], team});
		call.TellTeam(team, "team_has_change_owner_result", "");
	}
	call.onDone.push_back([&call, player] { // the last thing that the games of this player hear is that they have left
		for (LiveConnection* connection : call.server.connections.OfPlayer(player)) {
			call.server.connections.SetTeam(*connection, 0);
		}
	});
}

// --- commands ---

static Json Create(Call& call) {
	const std::string name = Strings::Trim(call.Text("team_name"));
	if (!Players::IsName(name) || Teams::Find(call, call.player) != 0) {
		throw Refusal();
	}
	int team = call.database.Row("INSERT INTO teams (name, avatar_id, type, description, require_star, owner_id) VALUES (?, ?, ?, ?, ?, ?) RETURNING id",
		{name, call.Int("team_avatar_id"), call.Int("team_type"), call.Text("team_description"), call.Int("require_star"), call.player})["id"].Int();
	Teams::Enter(call, call.player, team);
	return "";
}
REGISTER_COMMAND(Create, "team_create")

static Json Join(Call& call) {
	const Json team = call.database.Row("SELECT type, member FROM team_data WHERE id = ?", {call.Int("team_id")});
	if (team.IsNull() || team["type"].Int() != 0 || team["member"].Int() >= Teams::MOST_MEMBERS || Teams::Find(call, call.player) != 0) {
		throw Refusal();
	}
	Teams::Enter(call, call.player, call.Int("team_id"));
	return "";
}
REGISTER_COMMAND(Join, "team_join")

static Json LeaveTeam(Call& call) {
	Teams::Check(call);
	Teams::Leave(call, call.player);
	return "";
}
REGISTER_COMMAND(LeaveTeam, "team_leave")

static Json GetMine(Call& call) {
	const int id = Teams::Find(call, call.player);
	if (id == 0) {
		return "";
	}
	Json team = call.database.Row("SELECT * FROM team_data WHERE id = ?", {id});
	team.Set("join_status", 0);
	team.Set("member_role", call.database.Row("SELECT role FROM members WHERE player = ?", {call.player})["role"]);
	const Json members = call.database.Rows("SELECT * FROM member_data WHERE team_id = ?", {id});
	return Json::Object({{"team_info", team.ToText()}, {"mem", members.ToText()}});
}
REGISTER_COMMAND(GetMine, "team_me")
