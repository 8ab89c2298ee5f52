#include "server/Call.h"

using namespace Server;

// Names and pictures for the games' lists, which hold numbers only. Each record is a text.

static Json GetPlayerInfo(Call& call) {
	Json answer = Json::Object();
	for (const Json& id : call.Read("user_ids").Items()) {
		const Json player = call.database.Row("SELECT * FROM member_data WHERE id = ?", {id.Int()});
		if (!player.IsNull()) {
			answer.Set(std::to_string(id.Int()), player.ToText());
		}
	}
	return answer;
}
REGISTER_COMMAND(GetPlayerInfo, "user_info_get_list")

// What isn't there is empty: whoever has no team stands for the team 0, and the game would wait for it.
static Json GetTeamInfo(Call& call) {
	Json answer = Json::Object();
	for (const Json& id : call.Read("team_ids").Items()) {
		Json team = call.database.Row("SELECT * FROM team_data WHERE id = ?", {id.Int()});
		if (!team.IsNull()) {
			team.Set("score", call.database.Row("SELECT SUM(star) AS stars FROM member_data WHERE team_id = ?", {id.Int()})["stars"].Int());
		}
		answer.Set(std::to_string(id.Int()), team.IsNull() ? "{}" : team.ToText());
	}
	return answer;
}
REGISTER_COMMAND(GetTeamInfo, "team_info_get_list")
